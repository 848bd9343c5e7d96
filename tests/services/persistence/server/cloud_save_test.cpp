/*
 * Exercises packing several data storages into one gzip backup and restoring them from it. The
 * fixture fills three storages with the same sample tree and lends their addresses to one
 * CloudSave, so a test changes a storage directly and sees the effect through the save. Restoring
 * takes two steps: Deserialize checks a backup and holds it, and ApplyDownloadedData then puts it
 * into the storages. The last test goes through Upload and Download, which depend on the account,
 * the session key and the current state.
 */
#include "services/persistence/server/CloudSave.h"

#include <gtest/gtest.h>

#include <cstring>

#include "engine/base/Random.h"
#include "services/persistence/AbstractDataStorage.h"
#include "services/persistence/GZip.h"
#include "services/persistence/server/Client.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "tests/TestRuntime.h"
#include "tests/services/persistence/SampleTree.h"
#include "tests/services/persistence/server/TestAccounts.h"
#include "utility/runtime/Executor.h"

using namespace Corvane;

namespace {

// Ten offsets of 8 bytes each. They count from the end of this table, so the first storage has
// offset 0 and not 80.
constexpr std::size_t kHead = 80;

struct CloudSaveGame : TestRuntime {
  CloudSaveGame() {
    Spawn<Executor>();
    for (auto* storage : {&universe, &main, &event}) storage->SetData(SampleTree());
  }
  // Declared before the save, which keeps working on their addresses, so they are built earlier
  // and destroyed later than it.
  BinaryDataStorage universe{(folder / "data.dat").string()}, main{(folder / "main.dat").string()},
      event{(folder / "event.dat").string()};
  CloudSave save{{&universe, &main, &event}};

  std::string Unpacked() const { return GZip::Decompress(save.Serialize(), 1 << 20); }
  // Overwrites just the leading offsets and leaves the rest of a good backup alone: {0, -1} gives
  // 0, -1, 2 * one, followed by the seven unused entries. The data behind the table stays as it
  // was.
  bool TakesOffsets(std::vector<std::int64_t> offsets) {
    std::string backup = Unpacked();
    std::memcpy(backup.data(), offsets.data(), 8 * offsets.size());
    return save.Deserialize(GZip::Compress(backup));
  }
};

struct Listener : engine::Object {
  std::string heard;
  void Begin() {
    // Noted before the throw, so that the record shows the call even though it failed.
    heard += "begin ";
    throw std::runtime_error("too early");
  }
  void End() { heard += "end "; }
};

}  // namespace

TEST(CloudSave, PacksAllStoragesIntoOneBackup) {
  CloudSaveGame game;
  const std::string backup = game.Unpacked();
  std::int64_t offsets[10];
  std::memcpy(offsets, backup.data(), sizeof offsets);
  EXPECT_EQ(offsets[0], 0);
  // The three storages hold equal trees and so take equally many bytes, which is why one length is
  // enough to predict the offsets and the total size.
  const std::int64_t one = offsets[1];
  EXPECT_EQ(offsets[2], 2 * one);
  EXPECT_EQ(backup.size(), kHead + static_cast<std::size_t>(3 * one));
  for (int i = 3; i < 10; ++i) EXPECT_EQ(offsets[i], -1);

  game.event.SetGold(5);
  ASSERT_TRUE(game.save.Deserialize(game.save.Serialize()));
  // The backup holds 5 and the storage now 9. Getting 5 back after the next step shows that
  // Deserialize had only set the data aside.
  game.event.SetGold(9);
  ASSERT_TRUE(game.save.ApplyDownloadedData(false));
  EXPECT_EQ(game.event.Gold(), 5);
  EXPECT_EQ(BinaryDataStorage(game.event.Path()).Gold(), 5);
  EXPECT_FALSE(game.save.ApplyDownloadedData(false)) << "only once";
}

TEST(CloudSave, TakesOneFromBeforeAWorldWasAdded) {
  CloudSaveGame game;
  game.main.SetGold(7);
  // A save over two storages leaves the third offset at -1, and its data ends where the third
  // storage would begin.
  ASSERT_TRUE(game.save.Deserialize(CloudSave({&game.universe, &game.main}).Serialize()));
  game.main.SetGold(9);
  ASSERT_TRUE(game.save.ApplyDownloadedData(false));
  EXPECT_EQ(game.main.Gold(), 7);
  EXPECT_EQ(game.event.Gold(), 0) << "it begins";
}

TEST(CloudSave, TakesNoBackupThatLacksSomething) {
  CloudSaveGame game;
  std::int64_t one = 0;
  // Bytes 8 to 15 are the second offset, which equals the length of one storage. The temporary
  // string lives until the copy is done.
  std::memcpy(&one, game.Unpacked().data() + 8, 8);
  EXPECT_TRUE(game.TakesOffsets({0, one, 2 * one}));
  // With a length of 100 the right table is 0, 100, 200 before 300 bytes of data. {0, 100, -1}
  // would stretch the second storage over 200 bytes, {0, 100, 100} leaves it empty, {0, 100, 300}
  // starts the third at the very end, and a fourth entry has no storage to go to. The extreme
  // values would overflow in careless sums, such as INT64_MAX + 80.
  const std::vector<std::int64_t> wrong[] = {{0, -1},
                                             {0, one, -1},
                                             {-1},
                                             {0, 2 * one, one},
                                             {0, one, one},
                                             {0, one, 2 * one, 3 * one},
                                             {1, one, 2 * one},
                                             {-8, one, 2 * one},
                                             {0, one, 3 * one},
                                             {0, one, INT64_MAX},
                                             {0, INT64_MIN, 2 * one}};
  for (const auto& offsets : wrong)
    EXPECT_FALSE(game.TakesOffsets(offsets)) << ::testing::PrintToString(offsets);
  EXPECT_FALSE(game.save.Deserialize(""));
  EXPECT_FALSE(game.save.Deserialize(GZip::Compress("")));
  EXPECT_FALSE(game.save.Deserialize(GZip::Compress(std::string(65 << 20, '\0')))) << "a bomb";
  // The right offsets were accepted at the start, so this also shows that a refused backup drops
  // the one held before.
  EXPECT_FALSE(game.save.ApplyDownloadedData(true));
}

TEST(CloudSave, KeepsTheGameWhateverComes) {
  CloudSaveGame game;
  const std::string packed = game.save.Serialize(), unpacked = game.Unpacked();
  const auto main = game.main.Data();
  engine::Random random(5);
  const auto spoil = [&random](std::string text) {
    const int length = static_cast<int>(text.size());
    if (random.Range(0, 8) == 0) text.resize(static_cast<std::size_t>(random.Range(0, length)));
    // Changes one to three bytes. This needs Range to leave out its upper end: the index stays
    // inside the text, and the mask is 1 to 255, never 0, which would change nothing. A text cut
    // down to nothing skips the loop.
    for (int i = random.Range(1, 4); i > 0 && !text.empty(); --i) {
      text[static_cast<std::size_t>(random.Range(0, static_cast<int>(text.size())))] ^=
          static_cast<char>(random.Range(1, 256));
    }
    return text;
  };
  int taken = 0;
  for (int i = 0; i < 100'000; ++i) {
    // Every tenth is damaged before it is packed, so that the damage reaches what is inside.
    const std::string backup = i % 10 ? spoil(packed) : GZip::Compress(spoil(unpacked));
    if (game.save.Deserialize(backup)) {
      ++taken;  // nothing but the time or the system that a gzip stream names was changed
    } else {
      ASSERT_FALSE(game.save.ApplyDownloadedData(true));
    }
    game.log.clear();
    game.levels.clear();
  }
  EXPECT_LT(taken, 5000);
  EXPECT_EQ(game.main.Data(), main);
}

TEST(CloudSave, EndsWhatItHasBegun) {
  CloudSaveGame game;
  Listener listener;
  game.save.OnReloadBegin.Add<&Listener::Begin>(&listener);
  game.save.OnReloadEnd.Add<&Listener::End>(&listener);
  ASSERT_TRUE(game.save.Deserialize(game.save.Serialize()));
  // The exception reaches the caller, yet the end is still announced, so listeners are not left
  // waiting in a reload.
  EXPECT_THROW(game.save.ApplyDownloadedData(true), std::runtime_error);
  EXPECT_EQ(listener.heard, "begin end ");
}

TEST(CloudSave, DoesOneThingAtATime) {
  CloudSaveGame game;
  Server::Api::URL() = "local:";
  std::string answers;
  const auto note = [&answers](bool isDone) { answers += isDone ? "yes " : "no "; };
  game.save.Upload(note);
  EXPECT_EQ(answers, "yes ") << "nobody is there who has a backup";
  EXPECT_TRUE(game.HasLogged("Cannot Upload, authentication is in progress!"));

  const auto accounts = std::make_shared<TestAccounts>("a");
  Server::Client::Instance().Auth = accounts;
  game.save.Upload(note);
  EXPECT_TRUE(game.HasLogged("Cannot Upload, user is not signed in!"));
  // The client shares this account object, so setting the token here signs it in.
  accounts->token = "a";
  answers.clear();
  game.save.Upload(note);
  EXPECT_EQ(answers, "no ") << "it cannot be signed before a login";
  EXPECT_EQ(game.save.CurrentState(), CloudSave::State::Free);

  CryptoUtils::CreateSessionKey();
  game.save.Download(note);
  game.save.Upload(note);
  // The first "no" is from the upload before, the second from the upload that found the download
  // running. The download itself answers during Run, which adds the third.
  EXPECT_EQ(answers, "no no ");
  EXPECT_TRUE(game.HasLogged("Cannot Upload, state == Downloading"));
  game.Run(1);
  EXPECT_EQ(answers, "no no no ");
  EXPECT_EQ(game.save.CurrentState(), CloudSave::State::Free);
}
