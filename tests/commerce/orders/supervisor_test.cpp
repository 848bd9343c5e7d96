#include "commerce/orders/Supervisor.h"

#include "commerce/orders/LegendarySupervisor.h"
#include "commerce/orders/StorageCapMod_Supervisor.h"
#include "commerce/orders/StorageSupervisor.h"
#include "commerce/orders/VehicleSupervisor.h"
#include "services/persistence/PersistentData.h"
#include "tests/commerce/orders/TestOrders.h"

using Corvane::PersistentData;

namespace {

struct Ear : engine::Object {
  std::string heard;
  explicit Ear(Supervisor& supervisor) {
    supervisor.OnUnlocked.Add<&Ear::Unlocked>(this);
    supervisor.OnAvailable.Add<&Ear::Available>(this);
    supervisor.OnCanSpendCardChanged.Add<&Ear::Cards>(this);
  }
  std::string Take() { return std::exchange(heard, {}); }
  void Unlocked() { heard += "unlocked "; }
  void Available() { heard += "available "; }
  void Cards() { heard += "cards "; }
};

}  // namespace

TEST(Supervisor, RisesByCards) {
  TestOrders game;
  auto* miner = game.AddSupervisor<Supervisor>("miner", 2);
  miner->cardFormula = game.Always(3);
  game.Start();
  game.main->SetGold(100);
  Ear ear(*miner);
  EXPECT_TRUE(miner->IsNew());
  EXPECT_EQ(miner->RemainingCards(), 1);
  EXPECT_FALSE(miner->CanUpgradeLevel());
  miner->AddCards(5);
  EXPECT_EQ(ear.Take(), "cards ");
  EXPECT_FALSE(miner->IsNew());
  EXPECT_EQ(game.main->Statistics()->TotalCardsCollected(), 5);
  miner->SpendCardsToUpgrade();
  EXPECT_EQ(miner->CurrentLevel(), 1);
  EXPECT_EQ(miner->CurrentCardCount(), 4);
  miner->SpendCardsToUpgrade();
  EXPECT_EQ(ear.Take(), "cards ") << "the third level needs more";
  EXPECT_FLOAT_EQ(miner->CardProgress(), 1 / 3.0f);
  miner->SpendCardsToUpgrade();
  EXPECT_EQ(miner->CurrentLevel(), 2);
  miner->Prestige();
  EXPECT_EQ(miner->CurrentLevel(), 2);
  miner->Unlock();
  EXPECT_EQ(miner->CurrentLevel(), 1);
}

TEST(Supervisor, BecomesAvailableInSeveralWays) {
  TestOrders game;
  auto* byHand = game.AddSupervisor<Supervisor>("by hand", 1);
  auto* byLevel = game.AddSupervisor<Supervisor>("by level", 1);
  auto* byCondition = game.AddSupervisor<Supervisor>("by condition", 1);
  auto* byCard = game.AddSupervisor<LegendarySupervisor>("by card", 1);
  byCondition->availableCondition = game.WaitFor(game.main, 0, 0);
  game.Start();
  EXPECT_FALSE(byHand->Available() || byLevel->Available() || byCard->Available());
  EXPECT_TRUE(byCondition->Available());
  Ear ear(*byHand);
  byHand->ManuallyAvailable();
  EXPECT_EQ(ear.Take(), "unlocked available ");
  byLevel->Unlock();
  byCard->AddCards(1);
  EXPECT_TRUE(byHand->Available() && byLevel->Available() && byCard->Available());
  EXPECT_FALSE(byHand->Unlocked());
  byHand->RedataReset();
  EXPECT_FALSE(byHand->Available());
}

TEST(Supervisor, SaysWhatHeIsWorth) {
  TestOrders game;
  auto* one = game.AddSupervisor<Supervisor>("one", 1.25);
  game.Start();
  EXPECT_EQ(one->ValueText(), "x1.25");
  EXPECT_EQ(one->ValueText_Offset(), "x0.25");
  one->valueFormat = "-{0}<second>";
  EXPECT_EQ(one->NextLevelValueText(), "-1.25") << "there is no text for the unit";
}

TEST(Supervisor, LoadsOnlyWhatCanBe) {
  TestOrders game;
  auto* one = game.AddSupervisor<Supervisor>("one", 1);
  game.Start();
  const struct { double cards, loaded; } cases[] = {{7, 7}, {std::nan(""), 0}, {-5, 0}};
  for (const auto& [cards, loaded] : cases) {
    PersistentData data;
    data.Set("CurrentLevel", SecuredInt(120));
    data.Set("CurrentCardCount", cards);
    one->LoadPersistentData(data);
    EXPECT_EQ(one->CurrentLevel(), 100);
    EXPECT_EQ(one->CurrentCardCount(), loaded);
    EXPECT_FALSE(one->ManualAvailable());
  }
}

TEST(StorageSupervisor, SellsByHimselfFromALevelOn) {
  TestOrders game;
  auto* one = game.AddSupervisor<StorageSupervisor>("one", 1);
  game.Start();
  EXPECT_FALSE(one->CanAutoOrder()) << "he is locked";
  one->Unlock();
  EXPECT_TRUE(one->CanAutoOrder());
  one->ToggleAuto();
  EXPECT_TRUE(one->CanAutoOrder()) << "nobody can forbid it";
  one->hasToggleFeature = true;
  EXPECT_FALSE(one->CanAutoOrder());
  one->ToggleAuto(true);
  one->autoOrderPrestigeRequire.steps = {{0, 5}, {2, 3}};
  EXPECT_EQ(one->AutoOrderRequireLevel(), 5);
  EXPECT_FALSE(one->CanAutoOrder());
}

TEST(VehicleSupervisor, IsNotNeededWhereNoLevelIsAskedFor) {
  TestOrders game;
  auto* one = game.AddSupervisor<VehicleSupervisor>("one", 1);
  game.Start();
  EXPECT_TRUE(one->CanAutoMove());
  one->autoMovePrestigeRequire.steps = {{0, 1}};
  EXPECT_FALSE(one->CanAutoMove());
}

TEST(VehicleSupervisor, TellsWhatHisVehiclesGain) {
  TestOrders game;
  auto* one = game.AddSupervisor<VehicleSupervisor>("one", 1);
  auto* load = game.Always(2);
  load->b = 0.5;
  one->capacityFormula = load;
  one->speedMultFormula = game.Always(4.4);
  game.Start();
  EXPECT_EQ(one->LoadGain(), 0);
  EXPECT_EQ(one->NextLevelLoadGain(), 0.25);
  EXPECT_EQ(one->NextLevelSpeedGain(), 0);
}

TEST(StorageCapMod_Supervisor, SharesTheRoomAmongTheStorages) {
  const struct {
    float capacity, multiplyOf;
    std::vector<float> shares;
  } cases[] = {
      {90, 4, {32, 30, 28}},
      {12, 5, {7, 5}},
      {12, 0, {6, 6}},
      {-1, 5, {10, 10}},
  };
  for (const auto& [capacity, multiplyOf, shares] : cases) {
    SCOPED_TRACE(capacity);
    TestOrders game;
    auto* one = game.AddSupervisor<StorageSupervisor>("one", 1);
    one->capacityFormula = game.Always(capacity);
    auto* modifier = game.Make<StorageCapMod_Supervisor>();
    modifier->multiplyOf = multiplyOf;
    modifier->preEquipSupervisor = one;
    StackStorageGroupData& group = *game.indoor->sellableStorageGroup;
    group.capacityModifier = modifier;
    group.storageDatas.clear();
    for (std::size_t i = 0; i < shares.size(); ++i) {
      group.storageDatas.push_back(game.Make<StackStorageData>());
    }
    game.Start();
    for (std::size_t i = 0; i < shares.size(); ++i) EXPECT_EQ(group.storageDatas[i]->Capacity(), shares[i]);
    EXPECT_EQ(one->FindEquippedStorageGroup(), &group);
    one->capacityFormula = game.Always(0);
    one->AddCards(1);
    EXPECT_EQ(group.storageDatas[0]->Capacity(), 0) << "he has told that he changed";
  }
}
