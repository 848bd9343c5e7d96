/*
 * Exercises upgradables from purchase to save file, then the formulas and the bulk purchase
 * arithmetic beneath them. The fixture builds one upgradable with simple prices and values, wakes
 * it, begins it and only then attaches an ear that writes down the events in order. The tests buy
 * levels and compare the price paid, the level, the value after boosts and the text heard. Later
 * ones put the upgradable under a manager or behind constraints that wait for another upgradable.
 */
#include "model/idle/Upgradable.h"

#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "model/idle/UpgradableManager.h"
#include "model/idle/UpgradeUtils.h"
#include "services/persistence/PersistentData.h"
#include "tests/TestRuntime.h"

using namespace Corvane::Idle;
using engine::Make;

namespace {

// All handlers append to one string, so a test checks the order and the number of events in a
// single comparison.
struct UpgradeEar : engine::Object {
  std::string heard;
  void Upgraded(Upgradable&) { heard += "upgraded "; }
  void Changed(Upgradable&) { heard += "changed "; }
  void Boost(MicroBoost& boost) { heard += "boost" + std::to_string(boost.level) + " "; }
};

std::shared_ptr<MicroBoost> BoostAt(int level, double multiplier, bool evolved = false) {
  auto boost = Make<MicroBoost>();
  boost->level = level;
  boost->multiplier = multiplier;
  boost->evolved = evolved;
  return boost;
}

/// Costs 2 + n, is worth n, has milestones at 25, 50 and 100.
struct UpgradableTest : testing::Test {
  // Declared first because members are initialised in order: the runtime is there when the next
  // line asks Content for an object, and it is destroyed after the other members.
  TestRuntime game;
  CommonUpgradable* upgradable = engine::Content::Current().Make<CommonUpgradable>();
  UpgradeEar ear;

  void SetUp() override {
    auto* cost = engine::Content::Current().Make<LinearFormula>();
    // The formula is a plus the level, with a equal to 1 unless set, so only a has to change for a
    // price of 2 + n and a value of n.
    cost->a = 2;
    auto* value = engine::Content::Current().Make<LinearFormula>();
    value->a = 0;
    upgradable->costFormula = cost;
    upgradable->valueFormula = value;
    upgradable->id = "saw";
    // Given out of order on purpose: the milestones must still be passed as 25, 50, 100. The last
    // one is also the highest level that can be bought.
    upgradable->microBoosts->boosts = {BoostAt(25, 2), BoostAt(100, 3, true), BoostAt(50, 2, true)};
    upgradable->Wakeup();
    upgradable->Begin();
    // The ear is attached after Wakeup and Begin, so whatever they announce is not in the text.
    upgradable->OnUpgraded.Add<&UpgradeEar::Upgraded>(&ear);
    upgradable->OnChanged.Add<&UpgradeEar::Changed>(&ear);
    upgradable->microBoosts->BoostActivated.Add<&UpgradeEar::Boost>(&ear);
  }
};

}  // namespace

TEST_F(UpgradableTest, SellsLevelsAtTheirPrice) {
  // The price is taken at the current level, which starts at 1: 2 + 1 = 3. An offer of 2.9 is
  // therefore just too little.
  EXPECT_EQ(double(upgradable->Price()), 3);
  EXPECT_FALSE(upgradable->CanUpgrade(2.9));
  EXPECT_EQ(double(upgradable->Upgrade()), 3);
  EXPECT_EQ(upgradable->CurrentLevel(), 2);
  EXPECT_EQ(ear.heard, "upgraded changed ");
  // A request far beyond the end is cut to the levels that remain, here from 2 to 100.
  upgradable->BulkUpgrades(1'000'000'000);
  EXPECT_EQ(upgradable->CurrentLevel(), 100);
  // At the highest level the price is 0 and buying costs nothing and changes nothing; a negative
  // count is treated the same way.
  EXPECT_EQ(double(upgradable->Price()), 0);
  EXPECT_EQ(double(upgradable->Upgrade()), 0);
  EXPECT_EQ(double(upgradable->BulkUpgrades(-5)), 0);
  EXPECT_EQ(upgradable->CurrentLevel(), 100);
}

TEST_F(UpgradableTest, PassesItsMilestones) {
  // Level 1 plus 59 is 60, past the milestones at 25 and 50. Each boost is announced on its own,
  // but the purchase as a whole only once, after them.
  upgradable->BulkUpgrades(59);
  EXPECT_EQ(ear.heard, "boost25 boost50 upgraded changed ");
  EXPECT_EQ(upgradable->EvolvedIndex(), 1);
  // The level 60 times the boosts 2 and 2 gives 240.
  EXPECT_EQ(double(upgradable->FinalValue()), 60 * 4);
  // The next evolved milestone is at 100, and the level displayed is one below it.
  EXPECT_EQ(upgradable->EvolvedDisplayLevel(), 99);
  ear.heard.clear();
  // Going back to level 1 also takes the boosts away, so the value is 1 again, and no boost is
  // announced.
  upgradable->ResetLevel();
  EXPECT_EQ(ear.heard, "upgraded changed ");
  EXPECT_EQ(double(upgradable->FinalValue()), 1);
}

TEST_F(UpgradableTest, ComesBackFromASaveWithoutAnnouncingAnything) {
  upgradable->BulkUpgrades(99);
  Corvane::PersistentData data;
  upgradable->SavePersistentData(data);
  ear.heard.clear();
  // The order is that of a real start: Wakeup, then loading, then Begin. The boosts must be in
  // force again without a sound: 100 times 2 * 2 * 3 is 1200.
  upgradable->Wakeup();
  upgradable->LoadPersistentData(data);
  upgradable->Begin();
  EXPECT_EQ(ear.heard, "");
  EXPECT_EQ(double(upgradable->FinalValue()), 100 * 12);
  // A stored level is not taken as it is: 250 is cut to the highest level 100, and -3 is raised to
  // 0.
  for (const auto& [stored, loaded] : {std::pair{250, 100}, std::pair{-3, 0}}) {
    data.Set("CurrentLevel", SecuredInt(stored));
    upgradable->LoadPersistentData(data);
    EXPECT_EQ(upgradable->CurrentLevel(), loaded);
  }
}

TEST_F(UpgradableTest, LivesWithItsManager) {
  auto* manager = engine::Content::Current().Make<UpgradableManager>();
  manager->moneyUpgrader = upgradable;
  manager->Wakeup(nullptr);
  manager->Begin();
  EXPECT_EQ(upgradable->Manager(), manager);
  upgradable->Upgrade();
  // The level 2 bought above outlasts Prestige: it is what the save holds and what loading brings
  // back after Wakeup has reset it to 1.
  manager->Prestige();
  Corvane::PersistentData data;
  manager->SavePersistentData(data);
  manager->Wakeup(nullptr);
  EXPECT_EQ(upgradable->CurrentLevel(), 1);
  manager->LoadPersistentData(data);
  EXPECT_EQ(upgradable->CurrentLevel(), 2);
}

TEST_F(UpgradableTest, WaitsForItsConstraints) {
  auto* other = engine::Content::Current().Make<CommonUpgradable>();
  other->costFormula = upgradable->costFormula;
  other->valueFormula = upgradable->valueFormula;
  other->Wakeup();
  // Builds a constraint that holds back the given level until the other upgradable has reached
  // otherLevel.
  const auto need = [&](int level, double otherLevel) {
    return Make<UpgradeConstraint::Constraint>(
        level, Make<ValueCondition>(other, Upgradable::kLevel,
                                    ValueOperator{ValueOperator::Operator::GEqual, otherLevel}));
  };
  upgradable->upgradeConstraint->constraints = {need(2, 2), need(3, 3)};
  // The fixture has already woken the upgradable, so it is woken and begun again for the new
  // constraints to take part.
  upgradable->Wakeup();
  upgradable->Begin();
  struct Counter : engine::Object {
    int count = 0;
    void Count(Upgradable&) { ++count; }
  } counter;
  upgradable->ConstraintChanged.Add<&Counter::Count>(&counter);
  // Level 2 is still held back: the purchase costs 0, the level stays and the refusal is logged.
  EXPECT_EQ(double(upgradable->Upgrade()), 0);
  EXPECT_FALSE(game.log.empty());
  other->Upgrade();
  // Both constraints watch the other upgradable, so its one step to level 2 is reported twice.
  EXPECT_EQ(counter.count, 2);
  EXPECT_EQ(double(upgradable->Upgrade()), 3);
  EXPECT_EQ(upgradable->CurrentLevel(), 2);
  // Called twice with the same level to show that the remaining constraint is not made to listen
  // twice; the next step then adds one report, not two.
  upgradable->upgradeConstraint->UpdateLevel(3);
  upgradable->upgradeConstraint->UpdateLevel(3);
  other->Upgrade();
  EXPECT_EQ(counter.count, 3) << "level 2 is passed, level 3 still waits";
}

TEST(Formulas, GiveValuesAndSums) {
  TestRuntime game;
  LinearFormula linear;
  EXPECT_EQ(double(linear.Evaluate(9)), 10);
  // The sum starts at level 3 and covers four levels: 4 + 5 + 6 + 7 = 22.
  EXPECT_EQ(double(linear.AggregatedValue(3, 4)), 22);
  ExponentialFormula exponential;
  exponential.c = 2;
  // Three levels from level 3 on: 8 + 16 + 32 = 56.
  EXPECT_EQ(double(exponential.AggregatedValue(3, 3)), 56);
  EXPECT_EQ(double(exponential.AggregatedValue(3, 0)), 0);
  StepFormula step;
  // The steps are not in ascending order; still, the value is 1 from level 0 and 2 from level 10.
  step.steps = {{10, 2}, {0, 1}};
  EXPECT_EQ(double(step.Evaluate(9)), 1);
  EXPECT_EQ(double(step.Evaluate(10)), 2);
  // Levels 8 to 11 give 1 + 1 + 2 + 2 = 6.
  EXPECT_EQ(double(step.AggregatedValue(8, 4)), 6);
  step.evaluationMode = StepFormula::EvaluationMode::Sum;
  // Sum counts from level 0 up to and including 15: ten times 1 and six times 2 make 22.
  EXPECT_EQ(double(step.Evaluate(15)), 22);
  step.evaluationMode = StepFormula::EvaluationMode::Product;
  // Levels 10 and 11 contribute a factor of 2 each, the ten before them 1.
  EXPECT_EQ(double(step.Evaluate(11)), 4);
  step.steps = {};
  // Still in Product mode, where no steps at all give the empty product 1.
  EXPECT_EQ(double(step.Evaluate(3)), 1);
}

TEST(UpgradeUtils, BuyExactlyWhatTheMoneyAllows) {
  // The first two prices, 1 and 2, fit into the 5 available; a third at 3 would bring the total to
  // 6.
  const auto [count, cost] = UpgradeUtils::GetUpgrades_Linear(1, 1, 0, 5, 10, 1);
  EXPECT_EQ(count, 2);
  EXPECT_EQ(double(cost), 3);
  for (const double base : {1.07, 1.15, 2.0}) {
    for (int level = 0; level < 40; level += 7) {
      for (int levels = 1; levels < 60; levels += 3) {
        // Round trip: exactly the price of some levels must buy exactly that many. A rounding
        // error that makes the money seem a hair too small would lose a level here.
        const SecuredDouble money = UpgradeUtils::GetBulkCost(10, base, level, levels, 1);
        EXPECT_EQ(UpgradeUtils::GetMaxUpgrades(10, base, level, money, 1), levels) << base << " " << level;
        const SecuredDouble linear = UpgradeUtils::GetBulkCost_Linear(3, base, level, levels, 0.9);
        EXPECT_EQ(UpgradeUtils::GetMaxUpgrades_Linear(3, base, level, linear, 0.9), levels)
            << base << " " << level;
      }
    }
  }
}
