/*
 * Runs the storages against real files in game.folder and checks that a record outlives damage, a
 * full disk, a read-only folder and a killed process. A save involves up to three names: the file
 * itself, a "-tmp" file for the new content and a "-bak" file with the older one. Tests lay out
 * these files by hand or interrupt a save, then open another storage on the same path to see what
 * is really on the disk. TestRuntime collects the log, which tells a recovery or damage apart from
 * a plain start.
 */
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <fstream>

#include "engine/base/Random.h"
#include "engine/platform/SaveFolder.h"
#include "services/persistence/AbstractDataStorage.h"
#include "services/persistence/DataStorageTest.h"
#include "services/persistence/DictionaryDataStorage.h"
#include "services/persistence/IDataPersistent.h"
#include "tests/TestRuntime.h"
#include "tests/services/persistence/SampleTree.h"

using namespace Corvane;
namespace fs = std::filesystem;

namespace {

struct StorageTest : testing::Test {
  // Has to stay above `path`, and `path` above `backup`: members are initialised in this order,
  // and each of the two is made from the one before.
  TestRuntime game;
  std::string path = (game.folder / "world.dat").string();
  std::string backup = path + "-bak";

  /// A file whose record says `level`.
  static void WriteLevel(const std::string& file, int level) {
    BinaryPersistentDataStorage storage(file);
    storage.Set("level", level);
    storage.Save();
  }
  /// What a file of that level holds; damage below 0.
  std::string Content(int level) {
    if (level < 0) return "damaged";
    WriteLevel(path, level);
    return *engine::ReadFile(path);
  }
  static void WriteText(const std::string& file, std::string_view text) { std::ofstream(file) << text; }
  /// -1 when there is none.
  static int ReadLevel(const std::string& file) {
    return BinaryPersistentDataStorage(file).Get<int>("level", -1);
  }
};

}  // namespace

TEST_F(StorageTest, StartsEmptyAndWritesOnlyWhenItIsSaved) {
  BinaryDataStorage storage(path);
  // A file that is not there also counts as corrupted, but it is the normal first start and leaves
  // nothing in the log.
  EXPECT_TRUE(storage.IsCorrupted());
  EXPECT_EQ(storage.Data()->Count(), 1u);
  EXPECT_EQ(storage.Level().Value(), 1);
  EXPECT_TRUE(game.log.empty());
  // Changes the record in memory only; the file appears with Save.
  storage.SetGold(12.5);
  EXPECT_FALSE(fs::exists(path));
  storage.Save();

  BinaryDataStorage again(path);
  EXPECT_FALSE(again.IsCorrupted());
  EXPECT_EQ(again.Gold().Value(), 12.5);
  EXPECT_EQ(std::distance(fs::directory_iterator(game.folder), {}), 1) << "nothing else is left";
  // Saving a null record has to throw rather than replace a good file.
  EXPECT_THROW(again.Save(std::shared_ptr<PersistentData>()), std::runtime_error);
}

TEST_F(StorageTest, ReadsTheNewestWholeFileThatACrashHasLeft) {
  // Each file: the level in it, 0 when there is none, -1 when it is damaged.
  const struct {
    // A whole file wins over an older backup: 2 and 1 give 2 with no recovery. When the file is
    // damaged or missing the backup takes its place: -1 and 1 log the damage, then the recovery,
    // and give 1. Damage in the backup is logged under the main path too, as the row 0 and -1
    // shows.
    int file, backup, expected;
    bool recovers, logsDamage;
  } cases[] = {{0, 0, -1, false, false}, {2, 0, 2, false, false},  {0, 1, 1, true, false},
               {2, 1, 2, false, false},  {-1, 0, -1, false, true}, {-1, 1, 1, true, true},
               {-1, -1, -1, true, true}, {0, -1, -1, true, true}};
  for (const auto& one : cases) {
    SCOPED_TRACE(testing::Message() << one.file << " with backup " << one.backup);
    // Content writes to `path` to get its bytes, so both strings are needed before the files are
    // laid out.
    const std::string file = Content(one.file), old = Content(one.backup);
    // Content may have left a good file here, which the rows without a file would then read.
    fs::remove(path);
    if (one.file) WriteText(path, file);
    if (one.backup) WriteText(backup, old);
    // Every row has half a temporary file as well. It must never be read, not even in the first
    // row, where nothing else exists.
    WriteText(path + "-tmp", "half a fi");
    game.log.clear();
    EXPECT_EQ(ReadLevel(path), one.expected);
    EXPECT_EQ(game.HasLogged("[DataStorage] Recover " + path + " from " + backup), one.recovers);
    EXPECT_EQ(game.HasLogged("[DataStorage] Exception deserialize " + path + " as Corvane.PersistentData: "),
              one.logsDamage);
    if (one.file < 0) {
      // Since the damaged bytes were written the file has only been read, so reading alone must
      // have put them aside.
      const auto kept = engine::SaveFolder::Current().WhatWasLost()->kept;
      EXPECT_EQ(engine::ReadFile(kept / "world.dat"), "damaged") << "support may want to see it";
    }

    // The next save has to succeed whatever the crash left behind. It also removes the backup, so
    // the next row starts without one.
    WriteLevel(path, 3);
    EXPECT_EQ(ReadLevel(path), 3);
    EXPECT_FALSE(fs::exists(backup));
  }
}

TEST_F(StorageTest, ReadsFilesThatAreCutShortAsDamaged) {
  BinaryPersistentDataStorage storage(path);
  storage.Set("name", "timber");
  storage.Set("level", 5);
  storage.Save();
  const std::string whole = *engine::ReadFile(path);
  // Goes through every length short of the whole. An empty file is included: unlike a missing one
  // it counts as damage and is logged.
  for (std::size_t length = 0; length < whole.size(); ++length) {
    WriteText(path, whole.substr(0, length));
    game.log.clear();
    EXPECT_TRUE(BinaryPersistentDataStorage(path).IsCorrupted()) << length;
    EXPECT_TRUE(game.HasLogged("Exception deserialize")) << length;
  }
}

TEST_F(StorageTest, KeepsTheOldContentWhenTheDiskIsFull) {
  WriteLevel(path, 1);
  // Every write to /dev/full fails with "No space left on device". The link sends the temporary
  // file there, while the real file stays on a disk that works.
  fs::create_symlink("/dev/full", path + "-tmp");
  BinaryPersistentDataStorage storage(path);
  storage.Set("level", 2);
  EXPECT_THROW(storage.Save(), std::system_error);
  EXPECT_TRUE(game.HasLogged("[DataStorage] Saving " + path + " error "));
  EXPECT_TRUE(game.HasLogged("No space left on device"));
  // The failed save leaves the new value in memory and the old one on the disk, so the caller can
  // simply save again.
  EXPECT_EQ(storage.Get<int>("level"), 2);
  EXPECT_EQ(ReadLevel(path), 1);
  // Works only if the link no longer stands where the temporary file goes.
  storage.Save();  // there is room again
  EXPECT_EQ(ReadLevel(path), 2);
}

TEST_F(StorageTest, ReadsTheBackupInAFolderThatCannotBeWritten) {
  WriteText(backup, Content(1));
  fs::remove(path);
  WriteText(path, "damaged");
  // Has to come before the change of user, as only the owner or root may set the mode.
  fs::permissions(game.folder, fs::perms(0555));
  const uid_t user = geteuid(), nobody = 65534;
  // Root may write anywhere, so the effective user becomes an unprivileged one. For any other user
  // this call changes nothing.
  ASSERT_EQ(seteuid(user == 0 ? nobody : user), 0) << "permissions mean nothing to root";
  BinaryPersistentDataStorage storage(path);
  // The backup cannot be moved into place here, yet its content has to be readable.
  EXPECT_EQ(storage.Get<int>("level", -1), 1);
  EXPECT_THROW(storage.Save(), std::system_error);
  EXPECT_TRUE(game.HasLogged("[DataStorage] Saving"));
  EXPECT_EQ(ReadLevel(path), 1);
  // The user comes back first, then the mode; the other way round the folder could stay read-only
  // and its files could not be removed.
  ASSERT_EQ(seteuid(user), 0);
  fs::permissions(game.folder, fs::perms(0755));
}

/// A child saves one generation after another and is killed at a random moment; what is read then must be the
/// last generation that was finished, or the one under way, and whole.
TEST_F(StorageTest, SurvivesBeingKilledWhileItSaves) {
  constexpr int kValues = 300;
  // The mapping is shared, so the parent sees what the child stores; an ordinary variable would be
  // copied by fork. Anonymous memory starts as zeros, hence generation 0.
  auto* finished = static_cast<std::atomic<int>*>(
      mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  ASSERT_NE(finished, MAP_FAILED);
  engine::Random random(7);
  int interrupted = 0;
  for (int round = 0; round < 200; ++round) {
    // Each round ends by storing the generation it read, so the new child carries on from what is
    // really in the file.
    const int before = *finished;
    const pid_t child = fork();
    if (child == 0) {
      BinaryPersistentDataStorage storage(path);
      for (int generation = before + 1;; ++generation) {
        // Every value gets the same number, so a file mixed from two generations would give itself
        // away.
        for (int i = 0; i < kValues; ++i) storage.Set(std::to_string(i), generation);
        storage.Save();
        *finished = generation;
      }
    }
    while (*finished == before) usleep(50);
    // At least one save of this child is complete by now. The random delay of up to two
    // milliseconds then spreads the kills over all the steps of the following saves.
    usleep(static_cast<useconds_t>(random.Range(0, 2000)));
    kill(child, SIGKILL);
    // The child must be gone before the files are looked at, or it could still be changing them.
    waitpid(child, nullptr, 0);

    // A backup or temporary file that is still there shows that the kill hit the middle of a save.
    interrupted += fs::exists(backup) || fs::exists(path + "-tmp");
    const BinaryPersistentDataStorage storage(path);
    const int generation = storage.Get<int>("0");
    ASSERT_FALSE(storage.IsCorrupted());
    // The counter is raised after Save returns. If it says 41 and the child dies between the two,
    // the file already holds 42, which is right as well.
    ASSERT_TRUE(generation == *finished || generation == *finished + 1)
        << generation << " after " << *finished;
    for (int i = 0; i < kValues; ++i) ASSERT_EQ(storage.Get<int>(std::to_string(i)), generation);
    *finished = generation;
  }
  // Guards the test itself: if hardly any of the 200 kills hit a save, the checks above would
  // prove little.
  EXPECT_GT(interrupted, 20) << "most of them should be killed in the middle of a save";
  munmap(finished, sizeof(std::atomic<int>));
}

TEST_F(StorageTest, ClearsDictionariesOnly) {
  BinaryDictionaryDataStorage<std::string, PersistentValue> dictionary(path);
  dictionary.Data()->Set("a", 1);
  dictionary.Save();
  BinaryPersistentDataStorage storage(path);
  // Clear does nothing to a storage that holds one record; only the dictionary further down loses
  // its entries.
  storage.Clear();
  EXPECT_TRUE(storage.HasData("a"));
  EXPECT_TRUE(dictionary.ContainsKey("a"));
  dictionary.Clear();
  EXPECT_FALSE(dictionary.ContainsKey("a"));
}

TEST_F(StorageTest, CopiesItsRecordIntoAnotherForm) {
  BinaryPersistentDataStorage storage(path);
  storage.SetData(SampleTree());
  storage.Save();
  EXPECT_EQ(TextOf(*storage.Data()), TextOf(*SampleTree()));
  EXPECT_EQ(TextOf(*BinaryPersistentDataStorage(path).Data()), TextOf(*SampleTree()));
  const std::string copy = (game.folder / "copy.json").string();
  // Writes the record through another serializer to a second file, while the storage keeps its own
  // path and format.
  storage.Save(std::make_shared<JsonSerializer>(), copy);
  EXPECT_TRUE(game.HasLogged("[Corvane.BinaryPersistentDataStorage] " + path + " => " + copy));
  EXPECT_EQ(JsonPersistentDataStorage(copy).Json(), TextOf(*storage.Data()));
}

TEST_F(StorageTest, LoadsModelsFromAnEmptyRootToo) {
  struct Model : IDataPersistent {
    int loads = 0;
    std::string Key() const override { return "model"; }
    void SavePersistentData(PersistentData& data) override { data.Set("saved", true); }
    void LoadPersistentData(PersistentData&) override { ++loads; }
  } model;
  BinaryPersistentDataStorage storage(path);
  // There is no entry called "model", but the model is still loaded once, from the root.
  storage.Load(model);
  EXPECT_EQ(model.loads, 1);
  storage.Store(model);
  EXPECT_TRUE(storage.Get<bool>("saved"));
  // The key opens no node of its own: what the model saves lies directly in the root.
  EXPECT_FALSE(storage.GetData("model"));
}

TEST_F(StorageTest, BringsBackWhatTheTestBenchWrites) {
  auto* bench = game.Spawn<DataStorageTest>();
  bench->Load();
  // Only the lines that Save writes are counted, so those from loading have to go first.
  game.log.clear();
  bench->Save();
  EXPECT_EQ(game.log.size(), 7u) << ::testing::PrintToString(game.log);
}
