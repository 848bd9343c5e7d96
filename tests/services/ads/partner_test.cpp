#include <gtest/gtest.h>

#include "engine/text/Format.h"
#include "services/ads/MordaleAdvert.h"
#include "services/ads/MordaleAnalytics.h"
#include "services/ads/MordaleManagerScript.h"
#include "services/ads/MordalePayment.h"
#include "services/ads/MordaleSDK.h"
#include "tests/TestRuntime.h"
#include "tests/services/ads/TestPartner.h"

using Calls = std::vector<std::string>;

namespace {

struct Partner : testing::Test {
  TestRuntime game;
  TestPartner& partner = TestPartner::Use();
  std::string heard;

  void SetUp() override {
    MordaleSDK::initSDK();
    partner.Take();
    MordalePaymentDelegate::setPaymentDelegate([this](auto event, const auto& order) {
      heard = engine::Format("{0} {1}", static_cast<int>(event), order ? order->item : "none");
    });
    MordalePaymentDelegate::setMissOrderDelegate(
        [this](const auto& order) { heard = order ? order->orderId : "none"; });
    MordalePaymentDelegate::setProductListDelegate([this](const auto& products) {
      heard.clear();
      for (const auto& one : products) heard += one.item + "=" + one.price + " ";
    });
  }
  void TearDown() override {
    MordalePaymentDelegate::setPaymentDelegate({});
    MordalePaymentDelegate::setMissOrderDelegate({});
    MordalePaymentDelegate::setProductListDelegate({});
  }
};

}  // namespace

TEST_F(Partner, TellsOfPaymentsAndIsToldWhenTheyAreDelivered) {
  const std::string order = R"({"goodsId":"7","orderId":"A1","item":"gems"})";
  const struct {
    int flag, code;
    std::string message;
    const char* heard;
    Calls calls;
  } cases[] = {
      {2001, 1, "", "1 none", {"sendIapReward before_no_message ", "sendIapReward after_no_message "}},
      {2001, 1, order, "1 gems", {"sendIapReward before " + order, "sendIapReward after " + order}},
      {2001, -2, order, "-2 gems", {}},
      {2001, 0, "", "-1 none", {}},
      {2001, 0, "[oops", "-1 none", {}},
      {2002, 2, order, "A1", {"sendIapReward before_gift " + order, "sendIapReward after_gift " + order}},
      {2002, 1, "\"A1\"", "none", {}},
      {2003,
       1,
       R"({"list":"[{\"goodsId\":1,\"price\":600,\"item\":\"gems\"},{\"item\":\"free\"},5]"})",
       "gems=600 ",
       {}},
      {2003, 1, R"({"list":{}})", "", {}},
      {2003, 0, "", "", {}},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.message);
    heard = "nothing";
    partner.Say(one.flag, one.code, one.message);
    EXPECT_EQ(heard, one.heard);
    EXPECT_EQ(partner.Take(), one.calls);
  }
  EXPECT_FALSE(game.HasLogged("A1")) << "orders are nobody's business";
}

TEST_F(Partner, TellsOfAdvertisementsByNumbers) {
  MordaleAdvertDelegate::setRewardVideoDelegate([this](auto event, bool isRewarded) {
    heard = engine::Format("{0} {1}", static_cast<int>(event), isRewarded);
  });
  const std::pair<int, const char*> cases[] = {
      {0, "0 False"}, {1, "0 True"}, {4, "4 False"}, {7, "-1 False"}};
  for (const auto& [code, event] : cases) {
    partner.Say(1003, code);
    EXPECT_EQ(heard, event);
  }
  partner.Say(2000, 1);  // nobody hears it
  MordaleAdvertDelegate::setRewardVideoDelegate({});
}

TEST(PartnerStart, TakesNoPlaceForASplashThatIsNone) {
  for (const char* splash : {"", "xxx", "42"}) {
    TestRuntime game;
    TestPartner& partner = TestPartner::Use();
    partner.answers["getBasicConfigValueFromAssets"] = splash;
    MordaleSDK::initSDK();
    const Calls calls = partner.Take();
    const bool isSet = std::ranges::find(calls, "setSplashPlacementId 42") != calls.end();
    EXPECT_EQ(isSet, std::string_view(splash) == "42");
    MordaleSDK::initSDK();
    EXPECT_EQ(partner.Take(), Calls());
  }
}

TEST_F(Partner, HearsOfEvents) {
  MordaleAnalytics::Event("qb_enter_game");
  MordaleAnalytics::Attributes attributes;
  attributes["tree"] = "a \"tall\" one";
  MordaleAnalytics::Event("qb_enter_game", attributes);
  EXPECT_EQ(partner.Take(), (Calls{"onEnterGame", R"(eventMap qb_enter_game {"tree":"a \"tall\" one"})"}));
  EXPECT_EQ(MordaleAnalytics::ConfigValueForKey("iap_display", "false"), "false");
}

TEST(PartnerSample, AsksForOneOfEach) {
  TestRuntime game;
  TestPartner& partner = TestPartner::Use();
  game.Spawn<MordaleManagerScript>();
  game.Run(0.1);
  const std::vector<std::string> calls = partner.Take();
  for (const char* call :
       {"getProducts", "loadNative", "showBanner 1", "checkOrder", "setCpUserId a player"}) {
    EXPECT_EQ(std::ranges::count(calls, call), 1) << call;
  }
  partner.Say(1003, 1);
  EXPECT_TRUE(game.HasLogged("Video: AdEventClose, True"));
  MordaleAdvertDelegate::clearDelegates();
  MordalePaymentDelegate::clearDelegates();
}
