#include "server/GameServer.h"

#include "tests/server/TestPlayer.h"
#include "tests/server/storage/BothDatabases.h"

using namespace Corvane::Server;
using nlohmann::json;

namespace {

constexpr double kNow = 1e9;

struct AGameServer : BothDatabases, TestPlayer {
  AGameServer() { CryptoUtils::PublicKey() = json::parse(server.Handshake().body)["r"]["public_key"]; }

  static int CodeOf(const GameServer::Answer& answer) {
    return answer.signature.empty() ? json::parse(answer.body).value("/e/code"_json_pointer, 0) : 0;
  }

  engine::Runtime runtime;
  Storage storage{database};
  GameServer server{storage};
};
WITH_BOTH_DATABASES(AGameServer);

}  // namespace

TEST_P(AGameServer, RefusesWhatIsNoLogin) {
  const std::string deep(30'000, '['), token = R"({"token": "a"})";
  const Form good = Login(token);
  Form odd = good;
  odd.sk = CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA(std::string(16, '\xff')));
  odd.s = CryptoUtils::Sign(std::string(16, '\xff'), odd.q);
  const Form forms[] = {{},
                        {good.q, good.s, {}, {}},
                        {good.q, good.s, "?", {}},
                        {good.q, good.s, CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA("short")), {}},
                        {good.q, "", good.sk, {}},
                        {good.q + "A", good.s, good.sk, {}},
                        odd,
                        Login(""),
                        Login("[]"),
                        Login("{}"),
                        Login(R"({"token": 5})"),
                        Login(R"({"token": ""})"),
                        Login(json{{"token", std::string(5000, 'a')}}.dump()),
                        Login(deep),
                        Login(R"({"token": "a", "more": )" + deep)};
  for (const Form& form : forms) EXPECT_NE(CodeOf(server.Login(form, kNow)), 0) << form.q.substr(0, 80);
  EXPECT_FALSE(storage.Find(CryptoUtils::Sha256Hash("a")));
  EXPECT_EQ(CodeOf(server.Login(good, kNow)), 0);
}

TEST_P(AGameServer, KeepsABackupForTheLatestSession) {
  const auto upload = [this](const Form& form, double now = kNow) {
    return CodeOf(server.Upload("a", form, now));
  };
  const std::string question = R"({"token": "a", "backup": true})";
  EXPECT_EQ(CodeOf(server.Login(Login(question), kNow)), 200) << "there is none yet";
  EXPECT_EQ(upload(Backup("first")), 0);
  EXPECT_EQ(server.Download("a", kNow).body, "first");
  Form other = Backup("second");
  other.data = "another one";
  EXPECT_EQ(upload(other), 105);
  EXPECT_EQ(upload(Backup("")), 2);
  EXPECT_EQ(upload(Backup(std::string(GameServer::kLargestBackup + 1, 'x'))), 2);

  const Form late = Backup("late");
  const GameServer::Answer answer = server.Login(Login(question), kNow);
  EXPECT_EQ(answer.body, "first");
  EXPECT_EQ(answer.signature, CryptoUtils::Sign(key, "first"));
  EXPECT_EQ(upload(late), 102) << "of the session before";
  EXPECT_EQ(upload(Backup("second"), kNow + 8 * 86400), 102);
  EXPECT_EQ(CodeOf(server.Download("a", kNow + 8 * 86400)), 102);
  EXPECT_EQ(server.Download("a", kNow).body, "first");
}

/// Otherwise an old backup would replace a newer one, and an old login end the session.
TEST_P(AGameServer, ChangesNothingWhenAQuestionComesAgain) {
  const Form login = Login(R"({"token": "a", "backup": true})"), old = Backup("old"), fresh = Backup("fresh");
  EXPECT_EQ(CodeOf(server.Login(login, kNow)), 200);
  EXPECT_EQ(CodeOf(server.Upload("a", old, kNow)), 0);
  EXPECT_EQ(CodeOf(server.Upload("a", fresh, kNow)), 0);
  EXPECT_EQ(CodeOf(server.Upload("a", old, kNow)), 0) << "its answer may have been lost";
  EXPECT_EQ(server.Login(login, kNow + 60).body, "fresh");
  EXPECT_EQ(CodeOf(server.Upload("a", old, kNow)), 0);
  EXPECT_EQ(server.Download("a", kNow).body, "fresh");

  const Form next = Login(R"({"token": "a"})");
  EXPECT_EQ(CodeOf(server.Login(next, kNow)), 0);
  const Form leftOpen = Backup("of a device that was left open");
  for (int i = 0; i < 10; ++i) EXPECT_EQ(CodeOf(server.Login(Login(R"({"token": "a"})"), kNow + i)), 0);
  EXPECT_EQ(CodeOf(server.Login(login, kNow)), 102);
  EXPECT_EQ(CodeOf(server.Login(next, kNow)), 102);
  EXPECT_EQ(CodeOf(server.Upload("a", leftOpen, kNow)), 102);
  EXPECT_EQ(CodeOf(server.Upload("a", Backup("newest"), kNow)), 0) << "the session goes on";
}

/// It would be signed with each of the last keys.
TEST_P(AGameServer, SignsNoQuestionThatIsTooLong) {
  EXPECT_EQ(CodeOf(server.Login(Login(R"({"token": "a"})"), kNow)), 0);
  EXPECT_EQ(CodeOf(server.Upload("a", {std::string(100'000, 'A'), "forged", {}, {}}, kNow)), 2);
}

TEST_P(AGameServer, TellsOfRefusalsWithoutSecrets) {
  const std::string token = "token of somebody";
  server.Login(Login(json{{"token", token}}.dump()), kNow);
  Form forged = Backup("backup");
  forged.s = "forged";
  server.Upload(token, forged, kNow);
  server.Download("another " + token, kNow);
  EXPECT_EQ(around.log, (std::vector<std::string>{"Upload refused, 105: The signature is wrong",
                                                  "Download refused, 100: Nobody has signed in with that"}));
}
