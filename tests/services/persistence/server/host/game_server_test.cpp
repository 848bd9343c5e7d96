/*
 * Calls GameServer directly, without HTTP, and checks which logins, uploads and downloads it
 * accepts. The fixture plays the client: it takes the public key from the handshake, and Login
 * creates a session key that later forms are signed with. The present is passed in with each call,
 * so a session can age without waiting.
 */
#include "services/persistence/server/host/GameServer.h"

#include <gtest/gtest.h>

#include <nlohmann/json.hpp>

#include "services/persistence/server/host/CryptoUtils.h"
#include "tests/TestRuntime.h"

using namespace Corvane::Server;
using Form = GameServer::Form;
using nlohmann::json;

namespace {

constexpr double kNow = 1e9;

struct Game : TestRuntime {
  Game() { CryptoUtils::PublicKey() = json::parse(server.Handshake().body)["r"]["public_key"]; }

  static Form Sign(const std::string& text) {
    const std::string q = CryptoUtils::Base64Encode(text);
    return {q, CryptoUtils::Sign(q), {}, {}};
  }
  /// With a new key.
  static Form Login(const std::string& text) {
    // Must come before signing, since the form is to be signed with the very key it carries in
    // encrypted form.
    CryptoUtils::CreateSessionKey();
    Form form = Sign(text);
    form.sk = CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA(CryptoUtils::SessionKey()));
    return form;
  }
  static Form Backup(const std::string& data) {
    // The signature of the data lies inside the signed text, which ties the two together.
    Form form = Sign(json{{"signature", CryptoUtils::Sign(data)}}.dump());
    form.data = data;
    return form;
  }
  static int CodeOf(const GameServer::Answer& answer) {
    // A signed answer is a backup rather than JSON, so it is not parsed and counts as no error.
    return answer.signature.empty() ? json::parse(answer.body).value("/e/code"_json_pointer, 0) : 0;
  }
  std::size_t Accounts() const { return engine::ListFiles(folder / "server/accounts").size(); }

  GameServer server{folder / "server"};
};

}  // namespace

TEST(GameServer, RefusesWhatIsNoLogin) {
  Game game;
  const std::string deep(30'000, '['), token = R"({"token": "a"})";
  // The logins below replace the session key, but this form brings its own and is still accepted
  // at the end.
  const Form good = Game::Login(token);
  const Form forms[] = {{},
                        {good.q, good.s, {}, {}},
                        {good.q, good.s, "?", {}},
                        {good.q, good.s, CryptoUtils::Base64Encode(CryptoUtils::EncryptRSA("short")), {}},
                        {good.q, "", good.sk, {}},
                        {good.q + "A", good.s, good.sk, {}},
                        Game::Login(""),
                        Game::Login("[]"),
                        Game::Login("{}"),
                        Game::Login(R"({"token": 5})"),
                        Game::Login(R"({"token": ""})"),
                        Game::Login(json{{"token", std::string(5000, 'a')}}.dump()),
                        Game::Login(deep),
                        Game::Login(R"({"token": "a", "more": )" + deep)};
  for (const Form& form : forms)
    EXPECT_NE(Game::CodeOf(game.server.Login(form, kNow)), 0) << form.q.substr(0, 80);
  EXPECT_EQ(game.Accounts(), 0u);
  EXPECT_EQ(Game::CodeOf(game.server.Login(good, kNow)), 0);
  EXPECT_EQ(game.Accounts(), 1u);
}

TEST(GameServer, KeepsABackupForTheLatestSession) {
  Game game;
  const auto upload = [&game](const Form& form, double now = kNow) {
    return Game::CodeOf(game.server.Upload("a", form, now));
  };
  const std::string question = R"({"token": "a", "backup": true})";
  EXPECT_EQ(Game::CodeOf(game.server.Login(Game::Login(question), kNow)), 200) << "there is none yet";
  EXPECT_EQ(upload(Game::Backup("first")), 0);
  EXPECT_EQ(game.server.Download("a", kNow).body, "first");
  Form other = Game::Backup("second");
  // Changed after signing, so the data no longer matches its signature.
  other.data = "another one";
  EXPECT_EQ(upload(other), 105);
  EXPECT_EQ(upload(Game::Backup("")), 2);
  EXPECT_EQ(upload(Game::Backup(std::string(GameServer::kLargestBackup + 1, 'x'))), 2);

  // Signed before the next login replaces the key, so it belongs to the old session when it is
  // uploaded.
  const Form late = Game::Backup("late");
  const GameServer::Answer answer = game.server.Login(Game::Login(question), kNow);
  EXPECT_EQ(answer.body, "first");
  EXPECT_EQ(answer.signature, CryptoUtils::Sign("first"));
  EXPECT_EQ(upload(late), 102) << "of the session before";
  // The key is the current one, but eight days later the session is no longer accepted.
  EXPECT_EQ(upload(Game::Backup("second"), kNow + 8 * 86400), 102);
  EXPECT_EQ(Game::CodeOf(game.server.Download("a", kNow + 8 * 86400)), 102);
  // At the earlier time the session works again, and none of the refused uploads has replaced the
  // backup.
  EXPECT_EQ(game.server.Download("a", kNow).body, "first");
}
