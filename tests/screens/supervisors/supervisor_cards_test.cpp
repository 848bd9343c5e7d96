#include <gtest/gtest.h>

#include "app/world/WorldStatistics.h"
#include "screens/supervisors/SheetSupervisorView.h"
#include "screens/supervisors/SupervisorButtonNoti.h"
#include "screens/supervisors/SupervisorGroupView_Machines.h"
#include "screens/supervisors/TypedSupervisorViews.h"
#include "tests/screens/supervisors/TestSupervisors.h"

using namespace Corvane;

namespace {

struct SupervisorCards : testing::Test {
  TestSupervisors game;
  std::int32_t mask = 0;
  struct Ear : engine::Object {
    std::vector<std::int32_t> masks;
    void Hear(IDataProvider&, std::int32_t what, const engine::Value&) { masks.push_back(what); }
    std::vector<std::int32_t> Take() { return std::exchange(masks, {}); }
  } ear;
};

}  // namespace

TEST_F(SupervisorCards, CountTheCardsThatHaveLanded) {
  game.Start();
  game.megan->BulkUpgrades(1);
  game.megan->AddCards(6);
  auto* card = game.Spawn<SupervisorView>();
  card->Setup(game.megan);
  EXPECT_EQ(card->CardText(), "6 / 5");
  EXPECT_EQ(card->CardProgress(), 1);
  card->CardCountOffset = -4;
  EXPECT_EQ(card->CardText(), "2 / 5");
  EXPECT_FLOAT_EQ(card->CardProgress(), 0.4f);
  EXPECT_EQ(double(card->RemainingCards()), 3);
}

TEST_F(SupervisorCards, FromAChestCountOnlyForThoseWhoAreHired) {
  game.Start();
  game.megan->AddCards(1);
  auto* card = game.Spawn<SupervisorView>([](SupervisorView& one) { one.ManualUnlocked = true; });
  card->Setup(game.megan);
  EXPECT_FALSE(card->ShowCards());
  EXPECT_EQ(card->EffectLine(), card->NextText()) << "what he will do, once he can come";
  game.megan->ManuallyAvailable();
  EXPECT_FALSE(card->ShowCards()) << "1 / 1 tells nobody anything";
  EXPECT_EQ(card->EffectLine(), SupervisorView::HiringText(*game.megan));
  game.megan->BulkUpgrades(1);
  EXPECT_TRUE(card->ShowCards());
  EXPECT_EQ(card->EffectLine(), card->NowText());
}

TEST_F(SupervisorCards, TellOfMoneyAndLevelsUntilTheyAreTornDown) {
  game.Start();
  auto* card = game.Spawn<SupervisorView>();
  card->Setup(game.megan);
  card->Setup(game.megan);
  card->DataChanged.Add<&Ear::Hear>(&ear);
  game.main->SetGold(5);
  game.main->SetReputation(5);
  EXPECT_EQ(ear.Take(), std::vector{4});
  game.megan->BulkUpgrades(1);
  EXPECT_EQ(ear.Take(), (std::vector{2, -1}));
  card->TearDown();
  game.main->SetGold(6);
  game.megan->AddCards(1);
  EXPECT_TRUE(ear.masks.empty());
}

TEST_F(SupervisorCards, HaveABadgeOnlyWhenSomethingCanBeDone) {
  const struct {
    int level;
    bool isAvailable;
    int cards;
    double bizPoints;
    bool isLit;
  } cases[] = {
      {0, true, 1, 10, true}, {0, false, 1, 10, false}, {0, true, 0, 10, false}, {0, true, 1, 9, false},
      {1, true, 5, 10, true}, {1, true, 4, 10, false},  {3, true, 5, 10, false},
  };
  game.Start();
  auto* card = game.Spawn<SupervisorView>();
  auto* row = game.Spawn<SheetSupervisorView>();
  auto* badge =
      game.Spawn<SupervisorButtonNoti>([](auto& one) { one.supervisorTypes = {SupervisorType::Sales}; });
  for (const auto& one : cases) {
    SCOPED_TRACE(testing::PrintToString(std::vector{one.level, one.cards}));
    game.megan->RedataReset();
    if (one.isAvailable) game.megan->ManuallyAvailable();
    game.megan->BulkUpgrades(one.level);
    game.megan->AddCards(one.cards);
    game.main->SetBizPoint(one.bizPoints);
    card->Setup(game.megan);
    row->Setup(game.megan);
    EXPECT_EQ(card->ShowNoti(), one.isLit);
    EXPECT_EQ(row->ShowNoti(), one.isLit);
    EXPECT_EQ(badge->ShouldShowNoti(), one.isLit);
  }
}

TEST_F(SupervisorCards, OfferNobodyWhoseMachineIsNotThere) {
  game.In(0, 0).preEquipSupervisor = game.daniel;
  game.Start();
  game.daniel->ManuallyAvailable();  // he was here in the factory before
  game.daniel->AddCards(1);
  game.main->SetBizPoint(10);
  auto* card = game.Spawn<SupervisorView>();
  card->Setup(game.daniel);
  EXPECT_FALSE(card->ShowNoti());
  EXPECT_EQ(card->EffectLine(), game.In(0, 0).DisplayName());
  game.In(0, 0).Unlock(true);
  EXPECT_TRUE(card->ShowNoti());
  EXPECT_EQ(card->EffectLine(), SupervisorView::HiringText(*game.daniel));
}

TEST_F(SupervisorCards, SayWhatBringsSomebody) {
  auto* rowan = TestSupervisors::AddSupervisor<StorageSupervisor>("rowan", SupervisorType::Storage);
  rowan->effectKey = "{0} orders";
  rowan->availableCondition = TestFactory::WaitFor(game.main->Statistics(), 3, 50);
  game.megan->availableCondition = TestFactory::WaitFor(game.main, 0, 3);
  game.Start();
  auto* card = game.Spawn<SupervisorView>();
  card->Setup(game.megan);
  EXPECT_EQ(card->RequirementFactoryIndex(), 3);
  EXPECT_FALSE(card->VisibleRequirement()) << "that is far away";
  EXPECT_TRUE(card->IsLocked());
  game.megan->ManuallyAvailable();
  game.megan->AddCards(1);
  EXPECT_EQ(card->EffectLine(), SupervisorView::HiringText(*game.megan)) << "only stars are missing";
  auto* storage = game.Spawn<SupervisorView_Storage>();
  storage->Setup(rowan);
  EXPECT_TRUE(storage->VisibleRequirement());
  storage->Setup(game.megan);
  EXPECT_FALSE(storage->HasData() || storage->CanAutoOrder());
  storage->OnTogglePressed();
}

TEST_F(SupervisorCards, AreGroupedByWhatTheirMachinesDo) {
  game.In(0, 0).preEquipSupervisor = game.daniel;
  game.In(1, 1).preEquipSupervisor = game.megan;
  game.Start();
  const SupervisorGroupView_Machine_Data stages;
  using List = std::vector<Supervisor*>;
  EXPECT_EQ(stages.PreprocessSupervisors(), List{game.andrew});
  EXPECT_EQ(stages.ChainSupervisors(), (std::vector{List{game.daniel}, List{game.megan}}));
  EXPECT_EQ(stages.MillingSupervisorsList()->Count(), 1);
  EXPECT_EQ(stages.SandingSupervisorsList()->Count(), 0) << "the lines have no third machine";
}

TEST_F(SupervisorCards, NameTheMachineThatCanBeBoughtNext) {
  game.In(0, 0).preEquipSupervisor = game.daniel;  // for 10
  game.In(0, 1).preEquipSupervisor = game.megan;   // for 20
  game.Start();
  engine::SceneObject* page = engine::Spawn("page", nullptr, false);
  std::vector<SupervisorView*> cards;
  engine::SceneObject* stage = engine::Spawn("stage", page);
  stage->Add<SupervisorListView>();
  for (Supervisor* one : {game.andrew, game.daniel, game.megan}) {
    cards.push_back(engine::Spawn(one->id, stage)->Add<SupervisorView>());
    cards.back()->Setup(one);
  }
  const auto marked = [&cards] {
    std::vector<MachineData*> machines;
    for (const auto* card : cards) machines.push_back(card->RequirementMachine.Get());
    return machines;
  };
  page->Add<SupervisorGroupView_Machines>();
  page->SetActive(true);
  EXPECT_EQ(marked(), (std::vector<MachineData*>{nullptr, &game.In(0, 0), nullptr}));
  game.In(0, 0).Unlock(true);
  EXPECT_EQ(marked(), (std::vector<MachineData*>{nullptr, nullptr, &game.In(0, 1)}));
}
