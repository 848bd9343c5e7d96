#include <set>

#include "commerce/orders/SupervisorManager.h"
#include "engine/platform/SaveFolder.h"
#include "progression/ChestOpening.h"
#include "progression/ChestRewards.h"
#include "progression/RewardManager.h"
#include "services/persistence/PersistentData.h"
#include "tests/commerce/orders/TestOrders.h"

using Corvane::PersistentData;

namespace {

class Gifts : public TestOrders {
 public:
  explicit Gifts(const TestSave* save = nullptr) : TestOrders(save) {
    main->rewardManager = rewards = Make<RewardManager>();
    free = Fill(Make<FreeChest>(), "free", Chest::Types::Free);
    rewards->freeChest = free;
    golden = Fill(Make<Chest>(), "golden", Chest::Types::Golden);
    rewards->goldenChest = golden;
  }
  template <class T> T* Fill(T* chest, const char* id, Chest::Types type) {
    chest->id = id;
    chest->type = type;
    chest->goldRewardDuration = 60;
    chest->cardValues = {1, 2, 5};
    return chest;
  }
  Supervisor* AddManager(const char* id, CardRarity rarity = CardRarity::Rare, int levels = 100) {
    auto* manager = AddSupervisor<Supervisor>(id, 1);
    manager->cardType = rarity;
    manager->maxLevel = levels;
    manager->cardFormula = Always(3);
    supervisors->techSupervisors.emplace_back(manager);
    return manager;
  }
  void Start() {
    TestOrders::Start();
    for (const auto& manager : supervisors->techSupervisors) manager->ManuallyAvailable();
  }
  /// What is in a new one.
  ChestRewardList Draw(Chest& chest) { return ChestRewardGenerator(chest).Generate(); }

  RewardManager* rewards;
  FreeChest* free;
  Chest* golden;
};

/// Shows nothing, but counts.
struct Screen : engine::Object, IChestScreen {
  void ShowChest(Chest& chest, const ChestRewardList& rewards) override {
    shown += chest.id + " ";
    EXPECT_TRUE(rewards.front()->Received);
  }
  void HideChest() override { shown += "gone"; }
  std::string Take() { return std::exchange(shown, {}); }
  std::string shown;
};

int CardsOf(const ChestRewardList& rewards) {
  int cards = 0;
  for (const auto& one : rewards) {
    if (dynamic_cast<CardChestReward*>(one.get())) cards += one->Value();
  }
  return cards;
}

}  // namespace

TEST(Chest, HoldsCardsWithinItsLimitsAndMoneyBesideThem) {
  Gifts game;
  for (const char* id : {"a", "b", "c", "d"}) game.AddManager(id);
  game.Start();
  game.golden->minCardValueSum = 4;
  game.golden->maxCardValueSum = 7;
  for (int i = 0; i < 200; ++i) {
    const ChestRewardList rewards = game.Draw(*game.golden);
    EXPECT_EQ(rewards.size(), 3u);
    EXPECT_GE(CardsOf(rewards), 4);
    EXPECT_LE(CardsOf(rewards), 7);
  }
  game.golden->minCardValueSum = 0;
  for (int i = 0; i < 50; ++i) {
    std::set<Supervisor*> different;
    for (const auto& one : game.Draw(*game.golden)) {
      if (const auto* card = dynamic_cast<CardChestReward*>(one.get())) {
        EXPECT_TRUE(different.insert(card->Supervisor()).second) << "all of them are new";
      }
    }
  }
  game.golden->minCards = game.golden->maxCards = 1;
  game.golden->minCardValueSum = 6;
  EXPECT_EQ(CardsOf(game.Draw(*game.golden)), 5) << "there is no better one";
}

TEST(Chest, TurnsCardsWithoutUseIntoDiamonds) {
  struct Case {
    const char* name;
    CardRarity rarity;
    int level, cards, given, kept, diamonds;
  };
  for (const Case& one : {Case{"nearly complete, epic", CardRarity::Epic, 2, 2, 5, 3, 16},
                          Case{"nearly complete, rare", CardRarity::Rare, 2, 2, 5, 3, 8},
                          Case{"complete, legendary", CardRarity::Legend, 3, 0, 3, 0, 6},
                          Case{"at the start", CardRarity::Rare, 0, 0, 7, 7, 0}}) {
    SCOPED_TRACE(one.name);
    Gifts game;
    Supervisor* manager = game.AddManager("a", one.rarity, 3);
    game.Start();
    manager->BulkUpgrades(one.level);
    manager->AddCards(one.cards);
    CardChestReward card(manager, one.given);
    card.Receive();
    EXPECT_EQ(manager->CurrentCardCount(), one.kept);
    EXPECT_EQ(card.GemConverted, one.diamonds);
    EXPECT_EQ(game.main->Diamond(), one.diamonds);
  }
}

TEST(Chest, ComesAgainAfterItsTime) {
  Gifts game;
  game.Start();
  EXPECT_TRUE(game.golden->IsActive());
  game.golden->Claim(/*dontSetTimer=*/true);
  EXPECT_TRUE(game.golden->IsActive());
  game.golden->Claim(/*dontSetTimer=*/false);
  EXPECT_NEAR(game.golden->RemainingTime(), 8 * 3600, 1);
  game.golden->ResetCountdown();
  EXPECT_TRUE(game.golden->IsActive());

  for (int i = 0; i < 10; ++i) {
    EXPECT_TRUE(game.free->IsActive()) << i;
    game.free->Claim(false);
    if (i < 9) game.clock.Advance(game.free->RemainingTime() / 100);
    if (i < 9) game.free->ResetCountdown();
  }
  EXPECT_NEAR(game.free->RemainingTime(), TimeUtils::TillMidnightTime(), 1);
  game.free->ResetCountdown();
  EXPECT_FALSE(game.free->IsActive()) << "that was the last one of the day";
  game.clock.Advance(game.free->RemainingTime() + 1);
  EXPECT_TRUE(game.free->IsActive());
  EXPECT_EQ(game.free->DailyCount(), 0);
}

TEST(Chest, ComesNoLaterBecauseTheClockWasPutRight) {
  Gifts game;
  game.Start();
  const auto setAhead = [&game](double seconds) {
    game.timeServer->ahead = engine::TimeSpan::FromSeconds(seconds);
    game.SynchronizeClock();
  };
  setAhead(20 * 3600);
  game.golden->Claim(/*dontSetTimer=*/false);
  PersistentData save;
  game.rewards->SavePersistentData(save);
  setAhead(0);
  EXPECT_NEAR(game.golden->RemainingTime(), 8 * 3600, 1);
  game.rewards->LoadPersistentData(save);
  EXPECT_NEAR(game.golden->RemainingTime(), 8 * 3600, 1);
}

TEST(ChestOpening, ShowsThemOneByOneAndLosesNone) {
  Gifts game;
  game.Start();
  Screen screen;
  ChestOpening& opening = ChestOpening::Instance();
  opening.SetScreen(&screen);
  const auto inSave = [&game] {
    PersistentData save;
    game.golden->SavePersistentData(save);
    return save.Get<int>("ChestNum");
  };
  game.golden->AddUnopenedChest(5);
  game.golden->ClaimMultipleChests(3, false);
  EXPECT_EQ(screen.Take(), "golden ");
  EXPECT_EQ(game.golden->ChestNum(), 2);
  EXPECT_EQ(inSave(), 4) << "two of the three are still closed";
  EXPECT_TRUE(game.golden->IsActive()) << "the wait begins with the last of them";

  game.free->Claim(true);
  EXPECT_EQ(screen.Take(), "") << "it is shown afterwards";
  EXPECT_EQ(opening.CountLeft(), 3);
  opening.ShowNext();
  opening.ShowNext();
  EXPECT_FALSE(game.golden->IsActive());
  opening.ShowNext();
  EXPECT_EQ(opening.CountLeft(), 0);
  EXPECT_EQ(screen.Take(), "golden golden free ");
  opening.ShowNext();
  EXPECT_EQ(screen.Take(), "gone");

  game.golden->ClaimMultipleChests(2, false);
  opening.Close();
  EXPECT_EQ(game.golden->ChestNum(), 1);
  EXPECT_FALSE(game.golden->IsOpening());
  game.golden->ClaimMultipleChests(5, false);
  opening.ShowNext();
  EXPECT_EQ(screen.Take(), "golden gonegolden gone");
  EXPECT_EQ(inSave(), 0);

  game.golden->ResetCountdown();
  game.golden->AddUnopenedChest(2);
  game.golden->ClaimMultipleChests(2, false);
  game.golden->Claim(true);
  opening.ShowNext();
  EXPECT_FALSE(game.golden->IsActive()) << "a gift between them does not take the wait away";
  opening.Close();
}

TEST(ChestOpening, PaysOnceWithoutAScreen) {
  Gifts game;
  game.Start();
  for (int i = 0; i < 20; ++i) {
    const auto before = game.main->BizPoint();
    game.golden->bizPointQuantityType = Order::QuantityType::Few;
    game.golden->bizPointRandomeRange = {10, 10};
    game.golden->AddUnopenedChest(2);
    game.golden->Setup();
    double points = 0;
    for (const auto& one : game.golden->ChestRewards()) {
      if (dynamic_cast<BizPointChestReward*>(one.get())) points += one->Value();
    }
    game.golden->ClaimMultipleChests(2, true);
    EXPECT_EQ(game.main->BizPoint() - before, 2 * points);
    EXPECT_FALSE(game.golden->IsOpening());
  }
}

TEST(ChestOpening, IsSavedWithAllThatCountsIt) {
  std::optional<TestSave> save;
  {
    Gifts game;
    game.Start();
    game.clock.Advance(60);
    game.golden->Claim(false);
    game.Run(0.1);
    engine::SaveFolder::Current().Wait();
    save.emplace(game.folder, game.clock.UtcNow());  // killed
  }
  Gifts game(&*save);
  game.Start();
  EXPECT_FALSE(game.golden->IsActive());
  EXPECT_EQ(game.main->Statistics()->TotalPremiumChestOpened(), 1);
}

TEST(ChestRewardGeneratingConfig, LetsNewManagersWait) {
  ChestRewardGeneratingConfig config;
  config.othersProbs = {0.5f, 0.5f};
  config.probsGroups = {
      {{1}, 0}, {{0.5f, 0.5f}, 0}, {{0.4f, 0.3f, 0.3f}, 2}, {{0.2f, 0.4f, 0.2f, 0.1f, 0.1f}, 0}};
  const auto known = [&config](int available) {
    config.CountChest(available);
    return config.LastSupervisorNum;
  };
  EXPECT_EQ(known(1), 1);
  EXPECT_EQ(known(2), 2);
  EXPECT_EQ(known(3), 2);
  EXPECT_EQ(known(3), 2);
  EXPECT_EQ(known(3), 3) << "after two chests without him";
  const std::vector<float> chances = config.GetPropsGroups(3, 2).first;
  ASSERT_EQ(chances.size(), 6u);
  EXPECT_FLOAT_EQ(chances[0], 0.4f);
  EXPECT_FLOAT_EQ(chances[5], 0.1f);
}

TEST(RewardManager, KeepsWhatItHoldsInTheSave) {
  Gifts game;
  game.Start();
  game.golden->AddUnopenedChest(3);
  game.free->IsFirstTime = false;
  game.free->Claim(false);
  game.rewards->RemainingRVLogs.SetValue(7);
  game.rewards->shopRvDiamondReward->SetTodayRvs(4);
  PersistentData save;
  game.rewards->SavePersistentData(save);
  game.rewards->RedataReset();
  EXPECT_EQ(game.golden->ChestNum(), 0);
  game.rewards->LoadPersistentData(save);
  EXPECT_EQ(game.golden->ChestNum(), 3);
  EXPECT_FALSE(game.free->IsFirstTime);
  EXPECT_EQ(game.free->DailyCount(), 1);
  EXPECT_GT(game.free->RemainingTime(), 0);
  EXPECT_EQ(game.rewards->RemainingRVLogs, 7);
  EXPECT_EQ(game.rewards->shopRvDiamondReward->TodayRvs(), 4);
  game.clock.Advance(86400);
  EXPECT_EQ(game.rewards->shopRvDiamondReward->TodayRvs(), 0) << "another day";
}
