#include "progression/RewardRunner.h"

#include "app/world/WorldVisual.h"
#include "progression/RewardManager.h"
#include "tests/commerce/orders/TestOrders.h"

TEST(RewardRunner, LetsOffersComeAndGo) {
  TestOrders game;
  auto* rewards = game.Make<RewardManager>();
  game.main->rewardManager = rewards;
  auto* investor = game.Make<IntervalReward>();
  auto* logs = game.Make<IntervalReward>();
  rewards->vipInvestor = investor;
  rewards->rvLogs = logs;
  investor->timeToShowRange = {5, 5};
  investor->timeToHide = 3;
  logs->timeToShowRange = {1, 1};
  logs->min = 10;
  auto* yard = game.Make<StackStorageData>();
  yard->capacity = 8;
  game.indoor->rawStorageGroup = game.Make<StackStorageGroupData>();
  game.indoor->rawStorageGroup->storageDatas = {yard};
  game.Start();
  engine::SceneObject* root = engine::Spawn("world", nullptr, false);
  root->Add<WorldVisual>([&game](WorldVisual& one) { one.data = game.main; });
  engine::Spawn("runner", root)->Add<RewardRunner>();
  root->SetActive(true);

  game.Run(4);
  EXPECT_FALSE(investor->IsAvailable);
  EXPECT_FALSE(logs->IsAvailable) << "there is no room for ten";
  yard->capacity = 40;
  game.Run(2);
  EXPECT_TRUE(logs->IsAvailable);
  EXPECT_TRUE(investor->IsAvailable);
  EXPECT_GT(investor->ValueSolid, 0);
  EXPECT_NEAR(investor->OfferCountdownFactor(), 0.67f, 0.1f);
  game.Run(3);
  EXPECT_FALSE(investor->IsAvailable);
  logs->Consume();
  rewards->RemainingRVLogs.SetValue(2);
  game.Run(5);
  EXPECT_FALSE(logs->IsAvailable) << "two are still to come";
  EXPECT_TRUE(investor->IsAvailable);
}
