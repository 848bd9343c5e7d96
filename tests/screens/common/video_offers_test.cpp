#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "model/idle/AbstractEvaluator.h"
#include "screens/common/ParameterView.h"
#include "screens/common/VideoButton.h"
#include "screens/common/VideoListener.h"
#include "screens/common/WatchAdsGroup.h"
#include "services/ads/Mediation.h"
#include "tests/app/world/TestUniverse.h"
#include "tests/services/ads/TestPartner.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;
using Corvane::VideoButton;
using ElbrinExtra::WatchAdsGroup;

namespace {

struct Offer : engine::Component, WatchAdsGroup::IReceiver {
  std::vector<WatchAdsGroup::Event> heard;
  void OnWatchAdsGroupEvent(WatchAdsGroup&, WatchAdsGroup::Event event) override { heard.push_back(event); }
};

struct Offers : testing::Test {
  TestRuntime game;
  Offer* offer = game.Spawn<Offer>();
  WatchAdsGroup* Make(float seconds) {
    return engine::Spawn("group", &offer->Owner())->Add<WatchAdsGroup>([&](WatchAdsGroup& group) {
      group.autoSend = group.hasWatchTimer = true;
      group.watchTimer = seconds;
      group.watchAdsBtn = engine::Spawn("yes");
      group.noThanksBtn = engine::Spawn("no");
      group.watchTimerGroup = engine::Spawn("timer");
    });
  }
};

}  // namespace

TEST_F(Offers, EndByThemselves) {
  WatchAdsGroup* group = Make(5);
  game.Run(1.8);
  EXPECT_FALSE(group->noThanksBtn->IsActive()) << "it comes a little later";
  group->PauseTimer();
  game.Run(10);
  EXPECT_TRUE(group->noThanksBtn->IsActive());
  EXPECT_TRUE(offer->heard.empty());
  group->ResumeTimer();
  game.Run(3);
  EXPECT_TRUE(offer->heard.empty());
  game.Run(0.5);
  EXPECT_EQ(offer->heard, std::vector{WatchAdsGroup::Event::TimerOver});
}

TEST_F(Offers, AreOverWhenThePlayerSaysNo) {
  Make(5)->OnNoThanksPressed();
  game.Run(10);
  EXPECT_EQ(offer->heard, std::vector{WatchAdsGroup::Event::PressNoThanks});
}

// ---- what a button shows

namespace {

struct Sign : engine::Component {
  DESCRIBED(Sign, engine::Component)
  std::string look;
};
DESCRIBE(Sign) { type.Field<&Sign::look>("look"); }

}  // namespace

TEST(VideoOffers, ShowWhetherThereIsAVideoOrNeedForOne) {
  TestUniverse game;
  TestPartner& partner = TestPartner::Use();
  auto* sign = game.Spawn<Sign>();
  auto* number = sign->Owner().Add<Corvane::ParameterView>();
  sign->Owner().Add<VideoButton>([sign](VideoButton& button) {
    button.states.clear();
    for (const char* look : {"none", "a video"}) {
      button.states.emplace_back().bindings.push_back({{look}, {}, {sign, "look"}});
    }
  });
  game.Start();  // the yard's interface is there before
  game.Run(0.1);
  Mediation::Initialize();
  const auto* listener = game.Spawn<VideoListener>();
  EXPECT_EQ(sign->look, "none");
  EXPECT_FALSE(listener->Available());
  partner.answers["videoIsReady"] = true;
  EventDispatcher::Instance().Dispatch(EventType::RewardedAvailabilityChanged);
  EXPECT_EQ(sign->look, "a video");
  EXPECT_TRUE(listener->Available());
  partner.answers["videoIsReady"] = false;
  EventDispatcher::Instance().Dispatch(EventType::RewardedAvailabilityChanged);
  EXPECT_EQ(sign->look, "none");
  const auto free = engine::Make<Corvane::Idle::Parameter>("free", 1);
  auto& adFree = *dynamic_cast<Corvane::Idle::AbstractEvaluator*>(game.main->parameters->AdFree());
  adFree.Add(free.get());
  EXPECT_EQ(sign->look, "a video") << "he needs none";
  EXPECT_TRUE(number->IsOn());
  adFree.Remove(free.get());
  EXPECT_EQ(sign->look, "none");
  EXPECT_FALSE(number->IsOn()) << "he needs one again";
}
