/*
 * Checks the request lines, headers and signed forms that Api calls send, by letting a loopback
 * server keep the latest request as text. Line makes a call, runs the game until it is answered
 * and returns the request line. Said decodes the form of that same request, so it has to come
 * after the Line it belongs to. The other tests cover a redirect, the device id and two small
 * helpers.
 */
#include <gtest/gtest.h>

#include "services/persistence/server/Api.h"
#include "services/persistence/server/EventGetCurrentResponse.h"
#include "services/persistence/server/ProgressData.h"
#include "services/persistence/server/Responses.h"
#include "services/persistence/server/SignInTestConfig.h"
#include "services/persistence/server/host/CryptoUtils.h"
#include "tests/Loopback.h"
#include "tests/TestRuntime.h"
#include "utility/runtime/Executor.h"

using namespace Corvane::Server;
using nlohmann::json;

namespace {

// One body answers all the endpoints here, so it carries fields for different kinds of response.
constexpr const char* kAnswer =
    R"({"r": {"success": 1, "t0": 7, "version_name": "2.0", "claimed": 1, "id": "e"}})";

/// A game whose server notes what it is asked.
struct EndpointsGame : TestRuntime {
  EndpointsGame() {
    engine::HttpRequest::isPatient = true;
    Spawn<Executor>();
    // Forms are signed with the session key, so it must exist before the first post.
    CryptoUtils::CreateSessionKey();
    Api::URL() = "http://127.0.0.1:" + std::to_string(server.Port()) + "/";
  }
  // The flag is static and would carry over into later tests.
  ~EndpointsGame() { engine::HttpRequest::isPatient = false; }

  /// The first line, such as "GET /time?t0=5", once `ask` was answered.
  std::string Line(const std::function<void(std::function<void(const ServerResponse&)>)>& ask) {
    bool isAnswered = false;
    ask([&](const ServerResponse& response) { isAnswered = response.IsSuccess(); });
    Run(0.2);
    EXPECT_TRUE(isAnswered);
    return question.substr(0, question.find(" HTTP/"));
  }
  /// What the form says that came with it, if it is signed.
  json Said() const {
    // The 6 skips the blank line and "q=", four characters and two. For a body "q=AB%3D&s=CD" the
    // text is "AB=" and the signature "CD".
    const std::size_t q = question.find("\r\n\r\nq=") + 6, s = question.find("&s=");
    const auto plain = [](std::string text) {
      // These are the three Base64 characters that a form has to escape. The replacements contain
      // no percent sign, so the inner loop comes to an end.
      for (const auto& [code, letter] : {std::pair("%3D", "="), {"%2B", "+"}, {"%2F", "/"}}) {
        for (std::size_t at; (at = text.find(code)) != text.npos;) text.replace(at, 3, letter);
      }
      return text;
    };
    const std::string said = plain(question.substr(q, s - q));
    // The signature covers the Base64 text, not the JSON inside it.
    EXPECT_EQ(plain(question.substr(s + 3)), CryptoUtils::Sign(said));
    return json::parse(CryptoUtils::Base64Decode(said));
  }

  std::string question;
  // Declared after the string its handler writes to, and therefore destroyed before it.
  Loopback server{Loopback::Kind::Http, [this](const std::string& asked) {
                    question = asked;
                    return HttpAnswer(kAnswer);
                  }};
};

}  // namespace

TEST(Endpoints, AskWithoutAForm) {
  EndpointsGame game;
  EXPECT_TRUE(game.Line([](auto done) { Api::Time(done); }).starts_with("GET /time?t0="));
  EXPECT_EQ(game.question.find("Authorization"), std::string::npos);
  EXPECT_EQ(game.Line([](auto done) { Api::GetCurrentEvent("me", done); }), "GET /event/current?_v=2");
  EXPECT_NE(game.question.find("Authorization: Token me\r\n"), std::string::npos);
  EXPECT_EQ(game.Line([](auto done) { Api::AdjustCurrentEvent("me", 1.5f, done); }),
            "GET /event/adjust?_v=2&dt=1.5");
}

TEST(Endpoints, PostWhatIsSigned) {
  EndpointsGame game;
  // The size of the literal includes its terminating zero, so 7 - 1 = 6 characters go and "POST
  // /progress?" becomes "progress?".
  const auto post = [&game](const auto& ask) { return game.Line(ask).substr(sizeof "POST /" - 1); };
  ProgressData progress;
  progress.diamondSpent = 0.5;
  progress.playTime = 1.5f;
  EXPECT_EQ(post([&](auto done) { Api::Progress(progress, "me", done); }), "progress?");
  EXPECT_EQ(game.Said()["diamond_spent"], "0.5") << "as a text";
  EXPECT_EQ(game.Said()["play_time"], 1.5);
  EXPECT_EQ(post([](auto done) { Api::ForceUpdate(done); }), "forceupdate?");
  EXPECT_EQ(game.Said()["os"], "android");
  EXPECT_EQ(post([](auto done) { Api::Purchase("ok", "gems", "t", "EUR", 2, 4.99f, true, "me", done); }),
            "purchase?");
  // Simply widened to a double, 4.99f would be about 4.98999977 and fail this comparison, so the
  // price must be sent as its short decimal.
  EXPECT_EQ(game.Said()["price_usd"], 4.99);
  EXPECT_EQ(game.Said()["lte"], true);

  EXPECT_EQ(post([](auto done) { Api::JoinEvent("e", "me", done); }), "event/join?");
  EXPECT_EQ(game.Said()["eid"], "e");
  EXPECT_FALSE(game.Said().contains("_v"));
  EXPECT_EQ(post([](auto done) { Api::UpdateEventScore("e", 0.25, "me", done); }), "event/update?");
  EXPECT_EQ(game.Said()["cash_acquired"], "0.25");
  EXPECT_EQ(post([](auto done) { Api::ClaimEventReward("e", "me", done); }), "event/claim?");
  EXPECT_EQ(post([](auto done) { Api::RedeemEventReward("e", "me", done); }), "event/redeem?");
  EXPECT_EQ(game.Said()["_v"], 2);
  EXPECT_EQ(post([](auto done) { Api::CloudUpload("me", "a game", {}, done); }), "cloudsave");
}

TEST(Endpoints, FollowNobodyElsewhere) {
  EndpointsGame game;
  const Loopback other(Loopback::Kind::Http, HttpAnswer(kAnswer));
  // A 307 asks the client to repeat the same method and body, so following it would hand the token
  // and the signed form to the other address.
  const Loopback server(Loopback::Kind::Http, "HTTP/1.1 307 Away\r\nLocation: " + other.Url() +
                                                  "\r\nContent-Length: 0\r\nConnection: close\r\n\r\n");
  Api::URL() = "http://127.0.0.1:" + std::to_string(server.Port()) + "/";
  bool isSuccess = true;
  Api::JoinEvent("e", "me",
                 [&isSuccess](const ServerResponse& response) { isSuccess = response.IsSuccess(); });
  game.Run(0.2);
  EXPECT_FALSE(isSuccess);
  EXPECT_EQ(other.Calls(), 0);
}

TEST(SignInTestConfig, NamesADevice) {
  using namespace Corvane::Authentication;
  TestRuntime game;
  EXPECT_EQ(SignInTestConfig::Instance().DeviceId(), Utils::GetDeviceId());
  SignInTestConfig::Instance().deviceId = "another";
  EXPECT_EQ(SignInTestConfig::Instance().DeviceId(), "another");
  EXPECT_EQ(Utils::GenerateSHA256NonceFromRawNonce("abc").substr(0, 8), "ba7816bf");
  // One future has a value, one an exception, and the third is never settled. Waiting for that one
  // would block forever, so IsSuccess has to report it as not successful without waiting.
  std::promise<int> good, bad, open;
  good.set_value(1);
  bad.set_exception(std::make_exception_ptr(std::runtime_error("failed")));
  EXPECT_TRUE(Utils::IsSuccess(good.get_future().share()));
  EXPECT_FALSE(Utils::IsSuccess(bad.get_future().share()));
  EXPECT_FALSE(Utils::IsSuccess(open.get_future().share()));
}
