#include <gtest/gtest.h>

#include "app/world/MainThreadExecutor.h"
#include "model/idle/AbstractEvaluator.h"
#include "services/ads/AbstractMediation.h"
#include "services/ads/OtherMediations.h"
#include "tests/app/world/TestUniverse.h"
#include "tests/services/ads/TestPartner.h"

using Reward = Mediation::RewardType;

namespace {

constexpr int kInterstitial = 1002, kVideo = 1003;
constexpr int kNotLoaded = -1, kUnseen = 0, kSeen = 1, kLoaded = 3, kShown = 4, kNotShown = 5;

/// Somebody who wants something for a video.
struct Player : engine::Object {
  std::string heard;
  engine::Callback<> Note(std::string what) {
    return {this, [this, what] { heard += what + " "; }};
  }
  std::string Take() { return std::exchange(heard, {}); }
};

struct Ads : testing::Test {
  TestUniverse game;
  TestPartner& partner = TestPartner::Use();
  Player player;

  void SetUp() override {
    game.Spawn<MainThreadExecutor>();
    game.Start();
    Mediation::Initialize();
    partner.answers["videoIsReady"] = true;
    partner.Take();
  }
  void Ask() { Mediation::ShowRewardedVideo(Reward::Offline, player.Note("paid"), player.Note("over")); }
  /// What the player has heard after so many frames.
  std::string Report(int code, int frames = 3) {
    partner.Say(kVideo, code);
    for (int i = 0; i < frames; ++i) game.Step(0.02f);
    return player.Take();
  }
};

}  // namespace

TEST_F(Ads, PayForWhatWasSeenToItsEnd) {
  Ask();
  EXPECT_TRUE(Mediation::Instance().IsAdShowing()) << "before anybody is asked to show it";
  EXPECT_EQ(partner.Take(), (std::vector<std::string>{"videoIsReady", "showVideo offline_x2"}));
  Report(kShown);
  EXPECT_EQ(Report(kSeen, 1), "") << "each report takes a frame";
  EXPECT_TRUE(Mediation::Instance().IsAdShowing());
  game.Step(0.02f);
  EXPECT_EQ(player.Take(), "paid over ");
  EXPECT_FALSE(Mediation::Instance().IsAdShowing());
  EXPECT_EQ(partner.Take().back(), "loadVideoAd") << "the next one";
  EXPECT_EQ(Mediation::Instance().WatchVideoCount(), 1);

  Ask();
  EXPECT_EQ(Report(kUnseen), "over ");
  Ask();
  EXPECT_EQ(Report(kNotShown), "over ");
  EXPECT_FALSE(Mediation::Instance().IsAdShowing());
  partner.answers["videoIsReady"] = false;
  Ask();
  EXPECT_EQ(player.Take(), "over ");
  EXPECT_EQ(Mediation::Instance().WatchVideoCount(), 1);
}

TEST_F(Ads, PayWhenTheRewardComesAfterTheEnd) {
  Ask();
  Report(kShown);
  EXPECT_EQ(Report(kUnseen), "over ");
  EXPECT_EQ(Report(kSeen), "paid ") << "the partner has changed his mind";
  EXPECT_EQ(Report(kSeen), "");

  AbstractMediation& network = *Mediation::Instance().Client();
  Ask();
  network.OnRewardedAdDismissed("");
  game.Run(0.3);
  EXPECT_EQ(player.Take(), "over ");
  for (int i = 0; i < 2; ++i) network.OnRewardedAdReceivedReward("", {});
  game.Run(0.3);
  EXPECT_EQ(player.Take(), "paid ") << "once";
}

TEST_F(Ads, LetAPaymentAskForTheNextVideo) {
  const engine::Callback<> again(&player, [this] {
    player.heard += "first ";
    Ask();
  });
  Mediation::ShowRewardedVideo(Reward::Gold, again, player.Note("over first"));
  EXPECT_EQ(Report(kSeen), "first over first ");
  EXPECT_TRUE(Mediation::Instance().IsAdShowing());
  EXPECT_EQ(Report(kSeen), "paid over ");
}

TEST_F(Ads, NeedNoVideoFromThoseWhoHavePaid) {
  game.universe->SetTickets(1);
  Ask();
  EXPECT_EQ(player.Take(), "paid over ");
  EXPECT_EQ(game.universe->Tickets(), 0);
  EXPECT_EQ(partner.Take(), std::vector<std::string>());
  partner.answers["videoIsReady"] = false;
  Mediation::ShowRewardedVideoIfAvailable(Reward::Gold, player.Note("paid"), player.Note("over"),
                                          player.Note("none"));
  EXPECT_EQ(player.Take(), "none ");
  game.universe->SetTickets(3);
  const auto free = engine::Make<Corvane::Idle::Parameter>("free", 1);
  dynamic_cast<Corvane::Idle::AbstractEvaluator*>(game.main->parameters->AdFree())->Add(free.get());
  Ask();
  EXPECT_EQ(player.Take(), "paid over ");
  EXPECT_EQ(game.universe->Tickets(), 3);
}

TEST_F(Ads, AskAgainEverLaterForLoadsThatFail) {
  const auto secondsToNextTry = [this] {
    partner.Take();
    for (int tenths = 1; tenths < 300; ++tenths) {
      game.Step(0.1f);
      if (!partner.Take().empty()) return (tenths + 5) / 10;
    }
    return 0;
  };
  std::vector<int> waits;
  for (int i = 0; i < 17; ++i) {
    partner.Say(kVideo, kNotLoaded);
    waits.push_back(secondsToNextTry());
  }
  EXPECT_EQ(waits, (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 15, 15}));
  partner.Say(kVideo, kLoaded);
  game.Run(0.3);
  partner.Say(kVideo, kNotLoaded);
  EXPECT_EQ(secondsToNextTry(), 1);
}

TEST_F(Ads, LetSomeTimePassBetweenInterstitials) {
  Mediation& ads = Mediation::Instance();
  ads.SupportInterstitial = true;
  partner.answers["interstitialIsReady"] = true;
  const auto trigger = [&] {
    ads.TriggerInterstitialEvent(nullptr, player.Note("on"));
    return player.Take();
  };
  game.clock.Advance(100);
  EXPECT_EQ(trigger(), "on ") << "too early";
  game.clock.Advance(10);
  EXPECT_EQ(trigger(), "") << "it goes on after the advertisement";
  EXPECT_TRUE(ads.IsAdShowing());
  partner.Say(kInterstitial, kUnseen);
  game.Run(0.3);
  EXPECT_EQ(player.Take(), "on ");
  game.clock.Advance(9);
  EXPECT_TRUE(ads.AdJustShown());
  game.clock.Advance(1);
  EXPECT_FALSE(ads.AdJustShown());
  EXPECT_EQ(trigger(), "on ");
}

TEST_F(Ads, OfOtherNetworksNeverCome) {
  DummyMediation none;
  Corvane::FakeMediation fake;
  bool isReady = false;
  none.Initialize([&] { isReady = true; }, false, false);
  fake.LoadRewarded();
  game.Run(1.9);
  EXPECT_FALSE(isReady);
  game.Run(1.2);
  EXPECT_TRUE(isReady);
  EXPECT_FALSE(none.IsRewardedAvailable());
  EXPECT_TRUE(fake.IsRewardedAvailable());
  EXPECT_EQ(fake.Name(), "Corvane.FakeMediation");
  EXPECT_TRUE(game.HasLogged("FakeMediation.OnRewardedAdLoaded: FakeUnit"));
}
