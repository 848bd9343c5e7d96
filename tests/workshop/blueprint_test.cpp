#include <gtest/gtest.h>

#include "services/persistence/PersistentData.h"
#include "tests/app/world/TestUniverse.h"
#include "workshop/ConstructionManager.h"

namespace {

/// Two blueprints of two pieces each; the second is an exclusive one.
class Drawings : public TestUniverse {
 public:
  Drawings() {
    auto& content = engine::Content::Current();
    workshop = content.Make<ConstructionManager>();
    workshop->blueprints = content.Make<BlueprintManager>();
    for (Blueprint*& one : prints) {
      one = content.Make<Blueprint>();
      one->maxLevel = 3;
      one->info.pieceDivision = {2, 1};
      one->info.upgradeCosts = {{5, 2}, {10, 3}};
      workshop->blueprints->blueprints.emplace_back(one);
    }
    prints[0]->id = "cabin";
    prints[1]->info.rarity = BlueprintRarity::Exclusive;
    main->constructionManager = workshop;
  }
  Blueprint& cabin() { return *prints[0]; }

  ConstructionManager* workshop;
  Blueprint* prints[2];
};

}  // namespace

TEST(Blueprint, TakesASetOfPiecesForEachLevel) {
  Drawings game;
  game.Start();
  game.main->AddBizPoint(100);
  game.main->AddReputation(100);
  const SecuredDouble reputation = game.main->Reputation();
  Blueprint& cabin = game.cabin();
  cabin.CollectPiece("test", 0, 3);
  cabin.CollectPiece("test", 7, 1);
  EXPECT_FALSE(cabin.CanUnlockOrUpgrade());
  cabin.CollectPieceSet("test");
  EXPECT_EQ(cabin.GetPieceCount(0), 4);
  const auto take = [&cabin] {
    if (!cabin.CanUnlockOrUpgrade()) return false;
    cabin.ConsumePieces();
    cabin.ConsumeCurrencies();
    cabin.UnlockOrUpgrade();
    return true;
  };
  EXPECT_TRUE(take());
  EXPECT_TRUE(cabin.IsUnlocked());
  EXPECT_EQ(cabin.CurrentLevel(), 1);
  EXPECT_EQ(game.main->BizPoint(), 95);
  EXPECT_EQ(game.main->Statistics()->TotalBlueprintUnlocks(), 1);
  EXPECT_TRUE(cabin.GetPieceUnlocked(1)) << "there was one";
  EXPECT_FALSE(take());
  for (int i = 0; i < 4; ++i) cabin.CollectPieceSet("test");
  EXPECT_TRUE(take());
  EXPECT_TRUE(take());
  EXPECT_FALSE(take()) << "it is as good as it gets";
  EXPECT_EQ(game.main->Reputation(), reputation - 2 - 3 - 3);
}

TEST(Blueprint, ReportsWhichPiecesWereMissing) {
  Drawings game;
  game.Start();
  game.cabin().CollectPieceSet("test");
  EXPECT_TRUE(game.HasLogged("pieces=2, complete=True, upgrade=False"));
  game.cabin().CollectPiece("test", 1, 1);
  EXPECT_TRUE(game.HasLogged("pieces=1, complete=False, upgrade=True"));
}

TEST(Blueprint, IsAsBeforeAfterARestart) {
  Drawings game;
  game.Start();
  game.cabin().CollectPieceSet("test");
  game.cabin().Unlock();
  game.cabin().Upgrade();
  Corvane::PersistentData save;
  game.workshop->SavePersistentData(save);
  game.workshop->RedataReset();
  EXPECT_FALSE(game.cabin().IsUnlocked());
  EXPECT_EQ(game.cabin().GetPieceCount(1), 0);
  game.workshop->LoadPersistentData(save);
  game.workshop->AfterRedata();
  EXPECT_TRUE(game.cabin().IsUnlocked());
  EXPECT_EQ(game.cabin().CurrentLevel(), 2);
  EXPECT_EQ(game.cabin().GetPieceCount(1), 1);
}

TEST(Blueprint, PiecesOfRareOnesAreNotFoundByChance) {
  Drawings game;
  game.Start();
  const BlueprintManager& all = *game.workshop->blueprints;
  std::set<std::int32_t> found;
  for (int i = 0; i < 50; ++i) {
    const auto piece = all.GetRandomCollectablePiece();
    ASSERT_TRUE(piece);
    EXPECT_EQ(piece->blueprint, &game.cabin());
    found.insert(piece->index);
  }
  EXPECT_EQ(found, (std::set{0, 1}));
  EXPECT_FALSE(BlueprintManager().GetRandomCollectablePiece());
}

TEST(Blueprint, SaysWhatAConstructionTakesAndPays) {
  struct Workshop : ConstructionManager {
    double ResourceCostMult() const override { return 0.5; }
    double BuildSpeedMult() const override { return 2; }
    double OrderValueMult() const override { return 1.5; }
  };
  Drawings game;
  auto* workshop = engine::Content::Current().Make<Workshop>();
  workshop->blueprints = game.workshop->blueprints;
  game.main->constructionManager = workshop;
  Blueprint& cabin = game.cabin();
  cabin.info.totalDuration = 100;
  cabin.parts.resize(3);
  cabin.parts[0].useFixedDuration = true;
  cabin.parts[0].durationFixed = 40;
  cabin.parts[1].durationWeight = 1;
  cabin.parts[2].durationWeight = 2;
  for (auto& part : cabin.parts) part.costs = {{ResourceType::Nail, 5}};
  cabin.info.reputationMultiplies.steps = {{1, 2}};
  cabin.rewards.reputation = 3;
  game.Start();
  EXPECT_DOUBLE_EQ(cabin.parts[0].FinalDuration(), 40);
  EXPECT_DOUBLE_EQ(cabin.parts[2].FinalDuration(), 40);
  EXPECT_EQ(cabin.GetActualTotalCost(ResourceType::Nail), 6) << "halves go to the even number, part by part";
  EXPECT_EQ(cabin.GetActualTotalDuration(), 50);
  EXPECT_EQ(cabin.GetActualRewardValue(RewardType::Reputation), 9);
  EXPECT_EQ(cabin.GetActualRewardValue(RewardType::FreeChest), 2);
  EXPECT_EQ(cabin.GetActualRewardValue(RewardType::Diamond), 0);
}
