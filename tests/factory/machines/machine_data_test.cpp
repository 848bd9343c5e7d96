#include <gtest/gtest.h>

#include "app/world/ProductionStat.h"
#include "factory/logistics/PackageData.h"
#include "services/persistence/PersistentData.h"
#include "tests/factory/machines/TestFactory.h"

using Corvane::PersistentData;
using Corvane::Idle::IParameter;

namespace {

/// Writes down what a machine tells, in its order.
struct Ear : engine::Object {
  std::string heard;
  explicit Ear(MachineData& machine) {
    machine.OnUnlockChanged.Add<&Ear::Unlock>(this);
    machine.OnActiveChanged.Add<&Ear::Active>(this);
    machine.OnProductionChanged.Add<&Ear::Production>(this);
    machine.OnEvolve.Add<&Ear::Evolve>(this);
    machine.OnChanged.Add<&Ear::Queue>(this);
    machine.ValueChanged.Add<&Ear::Value>(this);
    machine.parameters->Unlocked()->Changed.Add<&Ear::Parameter>(this);
  }
  std::string Take() { return std::exchange(heard, {}); }
  void Unlock() { heard += "unlock "; }
  void Active() { heard += "active "; }
  void Production() { heard += "production "; }
  void Evolve() { heard += "evolve "; }
  void Queue() { heard += "queue "; }
  void Value(int category, double value) {
    heard += std::to_string(category) + "=" + std::to_string(static_cast<int>(value)) + " ";
  }
  void Parameter(IParameter&) { heard += "parameter "; }
};

Supervisor* MakeSupervisor(const char* id) {
  auto* supervisor = TestFactory::Make<Supervisor>();
  supervisor->id = id;
  supervisor->startLevel = 0;
  supervisor->costFormula = supervisor->valueFormula = TestFactory::Make<Corvane::Idle::LinearFormula>();
  supervisor->parameters = TestFactory::Make<Corvane::Idle::UpgradableParameters>();
  supervisor->Wakeup();
  supervisor->Begin();
  return supervisor;
}

}  // namespace

TEST(MachineData, QueuesPackagesAndCountsThem) {
  TestFactory game;
  MachineData& machine = *game.peeler;
  const auto first = engine::Make<PackageData>(), second = engine::Make<PackageData>();
  machine.Push(first);  // before it has any parameters
  game.Start();
  Ear ear(machine);
  machine.Push(second);
  EXPECT_EQ(machine.Peek(), first);
  EXPECT_EQ(machine.Pop(), first);
  EXPECT_TRUE(first->IsAlive());
  EXPECT_EQ(ear.Take(), "queue queue ");
  EXPECT_EQ(machine.GetDescription(1, 50), "Pushed 1");
  machine.Clear();
  EXPECT_FALSE(second->IsAlive());
  EXPECT_EQ(machine.Pop(), nullptr);
  EXPECT_EQ(machine.Peek(), nullptr);
  EXPECT_EQ(ear.Take(), "");
  EXPECT_EQ(machine.GetCategoryValue(MachineData::kPoppedCount), 1);
}

TEST(MachineData, TellsWhatItProduces) {
  TestFactory game;
  game.Start();
  struct Case {
    int actions, counted;
    double pieces;
  };
  for (const auto& [actions, counted, pieces] :
       {Case{-2, 1, 1}, Case{1, 1, 1}, Case{2, 2, 3}, Case{3, 3, 4}}) {
    game.peeler->processActionCount = actions;
    EXPECT_EQ(game.peeler->ProcessActionCount(), counted);
    EXPECT_EQ(game.peeler->OutputCountMultiplier(), pieces);
    EXPECT_EQ(game.peeler->SelfProduction(), pieces / 8);
  }
  EXPECT_EQ(game.In(0, 0).SelfProduction(), 0) << "nobody has bought it";
  game.In(1, 0).SetIsUnlocked(true);
  EXPECT_EQ(game.In(1, 0).SelfProduction(), 0) << "its group is locked";
}

TEST(MachineData, TellsTheStatisticsOfABoost) {
  TestFactory game;
  game.Start();
  const ProductionStat& figures = game.peeler->ProductionStat();
  const auto boost = engine::Make<Corvane::Idle::Parameter>("boost", 2);
  dynamic_cast<Corvane::Idle::AbstractEvaluator&>(*game.peeler->parameters->GoldMultiplier())
      .Add(boost.get());
  EXPECT_EQ(figures.SelfValueMult(), 2);
  boost->SetValue(3);
  EXPECT_EQ(figures.SelfValueMult(), 3);
}

TEST(MachineData, AnnouncesAnUnlockInOneOrder) {
  TestFactory game;
  game.Start();
  MachineData& machine = game.In(0, 0);
  Ear ear(machine);
  machine.SetIsUnlocked(true);
  EXPECT_EQ(ear.Take(), "");
  machine.UnlockReset();
  ear.Take();
  machine.Unlock(true);
  EXPECT_EQ(ear.Take(), "unlock production 0=1 4=1 7=0 parameter active ");
  machine.RegisterHighestPrestigeUnlocked(3);
  machine.RegisterHighestPrestigeUnlocked(2);
  EXPECT_EQ(ear.Take(), "0=1 4=1 7=3 ");
}

TEST(MachineData, EvolvesAtSomeOfItsMilestones) {
  TestFactory game;
  game.Milestone(*game.peeler, 2, false);
  game.Milestone(*game.peeler, 3, true);
  game.Start();
  Ear ear(*game.peeler);
  game.peeler->processDurationUpgrade->Upgrade();
  EXPECT_EQ(ear.Take().find("evolve"), std::string::npos);
  game.peeler->processDurationUpgrade->Upgrade();
  EXPECT_NE(ear.Take().find("evolve 5=2 "), std::string::npos);
  EXPECT_EQ(game.peeler->EvolveIndex(), 1);
}

TEST(MachineData, NeedsABetterSupervisorToEvolve) {
  TestFactory game;
  MachineData& machine = *game.peeler;
  for (const int level : {50, 25}) game.Milestone(machine, level, true);
  machine.evolveSupervisorConstraints.evolves = {{{{1}, {3}, {5}}}};
  machine.preEquipSupervisor = MakeSupervisor("anna");
  game.Start();
  const auto& constraints = machine.processDurationUpgrade->upgradeConstraint->DynamicConstraints;
  ASSERT_EQ(constraints.size(), 1u);
  EXPECT_EQ(constraints[0]->level, 25);
  EXPECT_EQ(constraints[0]->condition->value.value, 1);
  EXPECT_FALSE(constraints[0]->Meets());
  machine.preEquipSupervisor->Upgrade();
  EXPECT_TRUE(constraints[0]->Meets());
  machine.Prestige();
  EXPECT_EQ(constraints.size(), 1u);
}

TEST(MachineData, PaysMoreWithASupervisor) {
  TestFactory game;
  game.Start();
  Supervisor* anna = MakeSupervisor("anna");
  for (int i = 0; i < 4; ++i) anna->Upgrade();
  const double before = game.peeler->ValueMultiplier();
  game.peeler->SetSupervisor(anna);
  EXPECT_EQ(game.peeler->ValueMultiplier(), before * anna->FinalValue());
  game.peeler->SetSupervisor(nullptr);
  EXPECT_EQ(game.peeler->ValueMultiplier(), before);
}

TEST(MachineData, IsSavedWithAllThatLiesInIt) {
  TestFactory game;
  game.Start();
  game.supervisors->all = {MakeSupervisor("anna"), MakeSupervisor("ben")};
  MachineData &machine = game.In(0, 0), &other = game.In(0, 1);
  machine.Unlock(true);
  machine.SetSupervisor(game.supervisors->all[1]);
  machine.valueMultUpgrade->Upgrade();
  for (const int value : {3, 4}) {
    const auto package = engine::Make<PackageData>();
    package->SetBaseValue(value);
    machine.Push(package);
  }
  machine.inputStorage->Push(engine::Make<PackageData>());
  machine.outputStorage->Push(engine::Make<PackageData>());
  PersistentData data;
  machine.SavePersistentData(data);
  other.LoadPersistentData(data);
  EXPECT_TRUE(other.isUnlocked());
  EXPECT_EQ(other.Supervisor(), machine.Supervisor());
  EXPECT_EQ(other.valueMultUpgrade->CurrentLevel(), 2);
  ASSERT_EQ(other.Packages().size(), 2u);
  EXPECT_EQ(other.Peek()->BaseValue(), 3);
  EXPECT_EQ(other.inputStorage->Packages().size(), 1u);
  EXPECT_EQ(other.outputStorage->Packages().size(), 1u);
  EXPECT_EQ(other.GetCategoryValue(MachineData::kPushedCount), 2);

  other.LoadPersistentData(*std::make_shared<PersistentData>());
  EXPECT_FALSE(other.isUnlocked());
  EXPECT_TRUE(other.HasEverUnlocked()) << "a save never takes that back";
  EXPECT_EQ(other.HighestPrestigeUnlocked(), -1);
  EXPECT_EQ(other.Supervisor(), nullptr);
  EXPECT_TRUE(other.Packages().empty());
}

TEST(MachineData, StartsAnewWithAPrestigeButKeepsItsHistory) {
  TestFactory game;
  game.Start();
  MachineData& machine = game.In(0, 0);
  machine.Unlock(true);
  machine.Push(engine::Make<PackageData>());
  machine.outputStorage->Push(engine::Make<PackageData>());
  machine.Prestige();
  EXPECT_FALSE(machine.isUnlocked());
  EXPECT_TRUE(machine.HasEverUnlocked());
  EXPECT_EQ(machine.GetCategoryValue(MachineData::kPushedCount), 1);
  EXPECT_TRUE(machine.Packages().empty());
  EXPECT_TRUE(machine.outputStorage->Packages().empty());
  machine.RedataReset();
  EXPECT_FALSE(machine.HasEverUnlocked());
  EXPECT_EQ(machine.GetCategoryValue(MachineData::kPushedCount), 0);
}
