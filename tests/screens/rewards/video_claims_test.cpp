#include <gtest/gtest.h>

#include "app/world/MainThreadExecutor.h"
#include "progression/RewardManager.h"
#include "screens/rewards/ChestView.h"
#include "screens/rewards/VIPInvestorPopup.h"
#include "services/ads/AbstractMediation.h"
#include "tests/app/world/TestUniverse.h"
#include "tests/services/ads/TestPartner.h"

namespace {

/// Somebody who watches videos for what the world gives.
struct Videos : testing::Test {
  TestUniverse game;
  TestPartner& partner = TestPartner::Use();
  RewardManager& rewards = *engine::Content::Current().Make<RewardManager>();
  FreeChest& chest = *engine::Content::Current().Make<FreeChest>();
  IntervalReward& offer = *engine::Content::Current().Make<IntervalReward>();

  void SetUp() override {
    game.Spawn<MainThreadExecutor>();
    chest.id = "free";
    rewards.freeChest = &chest;
    rewards.vipInvestor = &offer;
    game.main->rewardManager = &rewards;
    game.Start();
    Mediation::Initialize();
    partner.answers["videoIsReady"] = true;
  }
  /// Since the last time.
  int VideosAsked() {
    const auto calls = partner.Take();
    return static_cast<int>(std::count_if(
        calls.begin(), calls.end(), [](const std::string& call) { return call.starts_with("showVideo"); }));
  }
  void End(bool isSeen) {
    AbstractMediation& network = *Mediation::Instance().Client();
    if (isSeen) network.OnRewardedAdReceivedReward("", {});
    network.OnRewardedAdDismissed("");
    game.Run(0.3);
  }
};

}  // namespace

TEST_F(Videos, OpenAChestOnceAndOneAtATime) {
  auto& view = *game.Spawn<FreeChestView>();
  view.Setup(&chest);
  view.Click();
  EXPECT_FALSE(chest.IsActive()) << "the first one is a gift";
  chest.NextRewardTime = 0;
  VideosAsked();

  view.Click();
  view.Click();
  EXPECT_EQ(VideosAsked(), 1);
  EXPECT_TRUE(chest.IsActive());
  End(/*isSeen=*/false);
  EXPECT_TRUE(chest.IsActive());
  view.Click();
  EXPECT_EQ(VideosAsked(), 1);
  End(/*isSeen=*/true);
  EXPECT_FALSE(chest.IsActive()) << "also without anybody who takes the price";
}

TEST_F(Videos, AreNotAskedForWithoutOne) {
  partner.answers["videoIsReady"] = false;
  offer.Avail();
  auto& popup = *game.Spawn<VIPInvestorPopup>();
  popup.Setup();
  popup.OnRVPressed();
  partner.answers["videoIsReady"] = true;
  VideosAsked();
  popup.OnRVPressed();
  EXPECT_EQ(VideosAsked(), 1) << "the offer stays";
}

TEST_F(Videos, PayForTheInvestorAlsoAfterTheyWereClosed) {
  offer.min = offer.max = 60;
  offer.Avail();
  auto& popup = *game.Spawn<VIPInvestorPopup>();
  popup.Setup();
  popup.Value = 500;
  popup.OnRVPressed();
  popup.OnRVPressed();
  EXPECT_EQ(VideosAsked(), 1);
  AbstractMediation& network = *Mediation::Instance().Client();
  network.OnRewardedAdDismissed("");
  game.Run(0.3);
  EXPECT_FALSE(offer.IsAvailable);
  const SecuredDouble before = game.main->Gold();
  network.OnRewardedAdReceivedReward("", {});
  game.Run(0.3);
  EXPECT_EQ(game.main->Gold(), before + 500);
}
