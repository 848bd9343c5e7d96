#include <gtest/gtest.h>
#include <signal.h>

#include <fstream>
#include <nlohmann/json.hpp>
#include <thread>

#include "app/world/MainThreadExecutor.h"
#include "app/world/SystemAlertData.h"
#include "engine/platform/Files.h"
#include "screens/general/SmtpHelper.h"
#include "screens/general/SupportPopup.h"
#include "services/persistence/AbstractDataStorage.h"
#include "services/persistence/GZip.h"
#include "services/persistence/server/Client.h"
#include "tests/app/world/TestUniverse.h"
#include "tests/services/persistence/server/TestAccounts.h"
#include "utility/core/Base64.h"

namespace {

constexpr const char* kNumber = "13800000000";

/// tests/screens/general/mail_server.py
class MailServer {
 public:
  MailServer(const std::filesystem::path& folder, const std::string& kind) {
    const std::string script = std::filesystem::path(__FILE__).parent_path() / "mail_server.py";
    output_ = popen(("exec /usr/bin/python3 " + script + " " + folder.string() + " " + kind).c_str(), "r");
    if (fscanf(output_, "%d %d", &process_, &port) != 2) ADD_FAILURE() << "There is no mail server";
  }
  ~MailServer() {
    if (process_ > 0) kill(process_, SIGTERM);
    pclose(output_);
  }
  int port = 0;

 private:
  FILE* output_;
  pid_t process_ = 0;
};

struct Support : testing::Test {
  Support() {
    game.Start();
    game.Spawn<MainThreadExecutor>();
    popup = game.Spawn<SupportPopup>();
    popup->Show({}, false);
    popup->OnEmailChanged(kNumber);
  }
  void Use(int port, const std::string& password = "wood", bool knowsCertificate = true) {
    const nlohmann::json settings{{"host", "localhost"},
                                  {"port", port},
                                  {"user", "me"},
                                  {"password", password},
                                  {"certificates", knowsCertificate ? game.folder / "certificate.pem" : ""},
                                  {"patience", 1},
                                  {"from", "game@localhost"},
                                  {"recipients", {"help@localhost", "boss@localhost"}}};
    engine::WriteFile(game.folder / "mail.json", settings.dump());
    SmtpHelper::ReadSettings(game.folder / "mail.json");
  }
  void WaitForAnswer() {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    while (popup->Sending() && std::chrono::steady_clock::now() < end) {
      game.Step(0.1f);
      std::this_thread::yield();
    }
  }
  std::string Read(const char* file) { return engine::ReadFile(game.folder / file).value_or(""); }

  TestUniverse game;
  SupportPopup* popup = nullptr;
};

/// What stands under each head of a letter with several parts, decoded.
std::vector<std::pair<std::string, std::string>> PartsOf(const std::string& letter) {
  std::vector<std::pair<std::string, std::string>> parts;
  const std::string mark = "\r\n--";
  for (std::size_t at = letter.find(mark); at != std::string::npos;) {
    const std::size_t next = letter.find(mark, at + 1), body = letter.find("\r\n\r\n", at);
    if (next == std::string::npos || body > next) break;
    std::string code = letter.substr(body, next - body);
    std::erase_if(code, [](char c) { return c == '\r' || c == '\n'; });
    const auto bytes = FromBase64(code);
    parts.emplace_back(letter.substr(at, body - at), std::string(bytes.begin(), bytes.end()));
    at = next;
  }
  return parts;
}

}  // namespace

TEST_F(Support, KnowsMobileNumbersAndLongMessages) {
  const struct {
    const char* number;
    bool isValid;
  } numbers[] = {
      {"13800000000", true},   {"8613800000000", true},  {"+8613800000000", true},  {"14000000000", false},
      {"1380000000", false},   {"138 0000 0000", false}, {"me@example.com", false}, {"", false},
      {"15400000000", false},  {"15300000000", true},    {"17410000000", true},     {"17430000000", false},
      {"138000000001", false}, {"16600000000", true},    {"19400000000", false}};
  for (const auto& [number, isValid] : numbers) {
    popup->OnEmailChanged(number);
    EXPECT_EQ(popup->IsValidEmail(), isValid) << number;
  }
  popup->OnEmailChanged(kNumber);
  std::string smiles;
  for (int i = 0; i < 500; ++i) smiles += "😀";
  popup->OnMessageChanged(smiles);
  EXPECT_EQ(popup->LengthString(), "1000/1000");
  EXPECT_TRUE(popup->Sendable());
  popup->OnMessageChanged(smiles + "!");
  EXPECT_FALSE(popup->Sendable());
}

TEST_F(Support, GetsTheLetterWithTheSaves) {
  game.universe->SaveAll();
  engine::WriteFile(Corvane::BinaryDataStorage::Instance().Path(), "universe");
  const MailServer server(game.folder, "good");
  Use(server.port);
  const auto account = engine::Make<TestAccounts>("here");
  account->token = "player 7";
  Corvane::Server::Client::Instance().Auth = account;
  popup->OnMessageChanged("My <b>saw</b> is \"blunt\" & old");
  popup->SendFeedBack();
  EXPECT_TRUE(popup->Sending());
  EXPECT_FALSE(popup->Sendable());
  WaitForAnswer();
  EXPECT_TRUE(popup->IsDismissing() || !popup->Owner().IsActive());
  EXPECT_EQ(Read("receivers"), "help@localhost\nboss@localhost");
  EXPECT_EQ(Read("login"), "me wood");
  const auto parts = PartsOf(Read("letter"));
  ASSERT_GE(parts.size(), 2u);
  EXPECT_NE(parts[0].second.find(kNumber), std::string::npos);
  EXPECT_NE(parts[0].second.find("<li>UserId: player 7</li><li>OS: Android</li>"), std::string::npos);
  EXPECT_NE(parts[0].second.find("My &lt;b&gt;saw&lt;/b&gt; is &quot;blunt&quot; &amp; old"),
            std::string::npos);
  EXPECT_NE(parts[1].first.find("data.dat"), std::string::npos);
  EXPECT_EQ(GZip::Decompress(parts[1].second, 1000), "universe");
  EXPECT_FALSE(game.HasLogged("blunt") || game.HasLogged(kNumber)) << "what he writes is nobody's business";
}

TEST_F(Support, TellsWhenALetterCannotArrive) {
  const struct {
    const char *why, *kind, *password;
    bool knowsCertificate;
  } cases[] = {{"refused", "good", "steel", true},
               {"a false certificate", "good", "wood", false},
               {"nothing is encrypted", "plain", "wood", true},
               {"it hangs", "silent", "wood", true}};
  popup->OnMessageChanged("Help");
  for (const auto& [why, kind, password, knowsCertificate] : cases) {
    SCOPED_TRACE(why);
    const MailServer server(game.folder, kind);
    std::filesystem::remove(game.folder / "login");
    Use(server.port, password, knowsCertificate);
    popup->SendFeedBack();
    WaitForAnswer();
    EXPECT_TRUE(popup->Sendable()) << "he can try again";
    EXPECT_EQ(popup->Message(), "Help");
    EXPECT_TRUE(game.HasLogged("Send failed"));
    EXPECT_EQ(Read("letter"), "");
    EXPECT_EQ(Read("login"), std::string(why) == "refused" ? "me steel" : "")
        << "no password leaves in the clear";
    game.log.clear();
  }
}

TEST_F(Support, HearsOnlyOfItsOwnLetter) {
  const MailServer server(game.folder, "silent");
  Use(server.port);
  popup->SendFeedBack();
  popup->Dismiss(false);
  popup->Show({}, false);
  EXPECT_TRUE(popup->Sendable());
  popup->SendFeedBack();
  EXPECT_TRUE(popup->Sending());
  WaitForAnswer();
  int answers = 0;
  for (const std::string& line : game.log)
    answers += line.find("Nobody can see the alert") != std::string::npos;
  EXPECT_EQ(answers, 1) << "that to the letter before counts for nothing";
}

TEST_F(Support, NeedsToKnowWhoTakesLetters) {
  EXPECT_FALSE(SmtpHelper::IsAvailable());
  for (const char* text :
       {"", "{}", R"({"host": "a", "user": "b", "password": "c", "from": "d", "recipients": []})",
        R"({"host": "a", "user": "b", "password": "c", "from": "d\nBcc: e", "recipients": ["f"]})"}) {
    engine::WriteFile(game.folder / "mail.json", text);
    EXPECT_THROW(SmtpHelper::ReadSettings(game.folder / "mail.json"), std::runtime_error) << text;
  }
  EXPECT_FALSE(SmtpHelper::IsAvailable());
}
