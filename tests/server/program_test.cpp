#include <sys/resource.h>

#include <atomic>
#include <cstdlib>
#include <thread>

#include "engine/platform/HttpRequest.h"
#include "tests/server/TestPlayer.h"
#include "tests/server/network/TestClient.h"
#include "tests/server/storage/BothDatabases.h"
#include "tests/services/persistence/server/host/ServerProcess.h"

using nlohmann::json;

namespace {

std::string Post(const std::string& path, const TestPlayer::Form& form, const std::string& token = {}) {
  std::string body;
  for (const auto& [name, value] :
       {std::pair{"q=", &form.q}, {"&s=", &form.s}, {"&sk=", &form.sk}, {"&data=", &form.data}}) {
    body += name + engine::EscapeForUrl(*value);
  }
  return "POST " + path + " HTTP/1.1\r\nAuthorization: Token " + token +
         "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

std::string BodyOf(const std::string& answer) {
  return answer.substr(std::min(answer.size(), answer.find("\r\n\r\n") + 4));
}
/// What the server has kept of his game.
std::string Download(int port, const std::string& token) {
  return BodyOf(
      TestClient(port).Ask("GET /cloudsave HTTP/1.1\r\nAuthorization: Token " + token + "\r\n\r\n"));
}
bool IsSuccess(const std::string& answer) { return BodyOf(answer).starts_with(R"({"r":)"); }

/// The program, more than once with the same accounts.
struct AServer : BothDatabases {
  std::unique_ptr<ServerProcess> Start() const {
    const bool isFile = database.starts_with('/');
    return std::make_unique<ServerProcess>(
        "2026-03-01T12:00", around.folder,
        isFile ? std::vector<std::string>() : std::vector<std::string>{"--database", database});
  }
  static void LearnKey(int port) {
    CryptoUtils::PublicKey() =
        json::parse(BodyOf(TestClient(port).Ask("GET /handshake HTTP/1.1\r\n\r\n")))["r"]["public_key"];
  }

  engine::Runtime runtime;
};
WITH_BOTH_DATABASES(AServer);

}  // namespace

TEST_P(AServer, HasTimeForOthersAmongSilentAndSlowClients) {
  rlimit files{};
  getrlimit(RLIMIT_NOFILE, &files);
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);

  const auto server = Start();
  const int port = server->Port();
  LearnKey(port);
  std::vector<TestClient> silent, slow;
  for (int i = 0; i < 1000; ++i) silent.emplace_back(port);
  for (int i = 0; i < 100; ++i) {
    slow.emplace_back(port);
    slow.back().Send("POST /cloudsave HTTP/1.1\r\nContent-Length: 100000\r\n\r\n");
  }
  TestPlayer player;
  const std::string login = Post("/account/login", player.Login(R"({"token": "a"})"));
  const std::string upload = Post("/cloudsave", player.Backup(std::string(40'000, 'x')), "a");
  const auto start = std::chrono::steady_clock::now();
  for (const std::string& question : {login, upload}) {
    for (const TestClient& client : slow) client.Send("x");
    EXPECT_TRUE(IsSuccess(TestClient(port, "127.0.0.2").Ask(question)));
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(3));
}

/// Two servers know the same accounts. One is killed while players upload, who go on with the other.
TEST_P(AServer, LosesNothingThatWasConfirmed) {
  const auto first = Start(), second = Start();
  LearnKey(first->Port());
  struct Player : TestPlayer {
    std::string token;
    int confirmed = 0;
  };
  std::vector<Player> players(4);
  std::atomic<int> all = 0;
  std::vector<std::thread> threads;
  for (std::size_t i = 0; i < players.size(); ++i) {
    Player& player = players[i];
    player.token = "player " + std::to_string(i);
    const Player::Form login = player.Login(json{{"token", player.token}}.dump());
    ASSERT_TRUE(IsSuccess(TestClient(second->Port()).Ask(Post("/account/login", login))));
    threads.emplace_back([&player, &all, port = first->Port()] {
      const auto upload = [&](int number) {
        return TestClient(port).Ask(Post("/cloudsave", player.Backup(std::to_string(number)), player.token));
      };
      while (BodyOf(upload(player.confirmed + 1)).find("signed") != std::string::npos) {
        ++player.confirmed;
        ++all;
      }
      all += 100;  // nobody waits for whoever cannot upload
    });
  }
  while (all < 100) std::this_thread::yield();
  first->End(SIGKILL);
  for (std::thread& thread : threads) thread.join();
  for (const Player& player : players) {
    // 0 for whoever came too late to upload anything
    const int kept = std::atoi(Download(second->Port(), player.token).c_str());
    EXPECT_GE(kept, player.confirmed);
    EXPECT_LE(kept, player.confirmed + 1) << "the last one, which nobody could confirm any more";
  }
}

/// The server had no time for him, so he has given up, and may have sent a newer one elsewhere.
TEST_P(AServer, SavesNothingForOneWhoHasHungUp) {
  const auto first = Start();
  const int port = first->Port();
  LearnKey(port);
  TestPlayer player;
  ASSERT_TRUE(IsSuccess(TestClient(port).Ask(Post("/account/login", player.Login(R"({"token": "a"})")))));
  ASSERT_TRUE(IsSuccess(TestClient(port).Ask(Post("/cloudsave", player.Backup("newer"), "a"))));
  kill(first->Process(), SIGSTOP);
  TestClient(port).Send(Post("/cloudsave", player.Backup("older"), "a"));
  TestClient(port).Send(Post("/account/login", TestPlayer().Login(R"({"token": "a"})")));
  kill(first->Process(), SIGCONT);
  TestClient(port).Ask("GET /time HTTP/1.1\r\n\r\n");
  first->End(SIGTERM);  // when it has answered all that

  const auto second = Start();
  EXPECT_EQ(Download(second->Port(), "a"), "newer");
  EXPECT_TRUE(IsSuccess(TestClient(second->Port()).Ask(Post("/cloudsave", player.Backup("newest"), "a"))))
      << "his session is over";
}

TEST(Server, TellsWhetherItsDatabaseAnswers) {
  const TestSurroundings around;
  auto database = std::make_unique<PostgresProcess>();
  const ServerProcess server("2026-03-01T12:00", around.folder, {"--database", database->NewDatabase()});
  const std::string question = "GET /health HTTP/1.1\r\n\r\n";
  EXPECT_TRUE(TestClient(server.Port()).Ask(question).starts_with("HTTP/1.1 200 "));
  database.reset();
  EXPECT_TRUE(TestClient(server.Port()).Ask(question).starts_with("HTTP/1.1 503 "));
}

TEST(Server, ShowsNoPasswordThatItIsGiven) {
  const std::string question =
      std::string(kServerProgram) + " --database postgres://somebody:secret@host/name 2>&1";
  FILE* output = popen(question.c_str(), "r");
  char line[200] = {};
  EXPECT_TRUE(fgets(line, sizeof line, output));
  pclose(output);
  EXPECT_NE(std::string(line).find("--database"), std::string::npos);
  EXPECT_EQ(std::string(line).find("secret"), std::string::npos) << line;
}
