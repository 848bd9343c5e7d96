#include <gtest/gtest.h>

#include "engine/platform/HttpRequest.h"
#include "services/ads/Mediation.h"
#include "services/ads/SegmentationHelper.h"
#include "tests/Loopback.h"
#include "tests/app/world/TestUniverse.h"

namespace {

constexpr const char *kUnit = "0123456789abcdef", *kOwn = "5f0a1c9e7b34d268";

/// What the service answers, and what the game shows then.
struct Funnel : testing::Test {
  TestUniverse game;
  std::string body, asked;
  Loopback server{Loopback::Kind::Http, [this](const std::string& question) {
                    asked = question;
                    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
                           body;
                  }};
  SegmentationHelper* helper = nullptr;

  void SetUp() override {
    engine::HttpRequest::isPatient = true;
    game.Start();
    helper = SegmentationHelper::Instance();
    helper->Client().service = "http://127.0.0.1:" + std::to_string(server.Port());
  }
  void TearDown() override { engine::HttpRequest::isPatient = false; }

  /// What mediation was told.
  std::string Ask(const std::string& answer) {
    body = answer;
    game.log.clear();
    helper->Setup();
    for (int i = 0; i < 3; ++i) game.Step(0.1f);
    std::string told;
    for (const std::string& line : game.log) {
      const std::string start = "[Mediation.ShouldHotSwitchRewardedID]: ";
      if (line.starts_with(start)) told += line.substr(start.size()) + " ";
    }
    return told;
  }
};

std::string Answer(const std::string& unit, bool exists) {
  return R"({"ad_unit":")" + unit + R"(","exists":)" + (exists ? "true}" : "false}");
}

}  // namespace

TEST_F(Funnel, GivesTheMediationItsUnitOnce) {
  EXPECT_EQ(Ask(Answer(kUnit, true)), std::string(kUnit) + " ");
  EXPECT_NE(asked.find("&bundle_id=timbrex&platform=Android&app_id=timbrexadfunnel "), std::string::npos);
  EXPECT_EQ(helper->AdUnitId(), kUnit);
  helper->Client().service = "";
  engine::Destroy(&helper->Owner());
  helper = SegmentationHelper::Instance();
  EXPECT_EQ(Ask(""), std::string(kUnit) + " ") << "it is known from now on";
}

TEST_F(Funnel, LeavesThePlayerHisOwnUnitWhereItHasNone) {
  EXPECT_EQ(Ask(Answer("short", true)), std::string(kOwn) + " ");
}
TEST_F(Funnel, NeedNotKnowTheDevice) { EXPECT_EQ(Ask(Answer(kUnit, false)), std::string(kUnit) + " "); }
TEST_F(Funnel, MayAnswerNonsense) { EXPECT_EQ(Ask("<html>"), std::string(kOwn) + " "); }
TEST_F(Funnel, MayBeAway) {
  helper->Client().service = "http://127.0.0.1:1";
  EXPECT_EQ(Ask(""), std::string(kOwn) + " ");
}

TEST_F(Funnel, ReadsWhatIsOddAsItWas) {
  body = Answer(kUnit, true);
  helper->Client().Init([] {}, "a&b=c d", kOwn, "?#");
  game.Step(0.1f);
  EXPECT_NE(asked.find("&idfa=a%26b%3Dc%20d&"), std::string::npos) << asked;
  EXPECT_NE(asked.find("&app_id=%3F%23 "), std::string::npos) << asked;
}
