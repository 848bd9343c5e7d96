#include <gtest/gtest.h>

#include "engine/reflect/Describe.h"
#include "tests/TestRuntime.h"
#include "ui/framework/CompoundConditions.h"
#include "ui/framework/IValueTrigger.h"
#include "ui/framework/ScriptableCondition.h"

namespace {

struct Meter : engine::Object, IValueTrigger {
  double values[3] = {};
  std::vector<std::string> CategoryNames() const override { return {"Level", "Value", "Open"}; }
  double GetCategoryValue(int category) const override { return values[category]; }
  void Set(int category, double value) {
    values[category] = value;
    ValueChanged(category, value);
  }
  engine::Seen SeenAs() const override { return {this, nullptr}; }
};

struct ConditionEar : engine::Object {
  int heard = 0;
  void Hear(ICondition&) { ++heard; }
};

using Op = ValueOperator::Operator;

std::shared_ptr<ValueCondition> When(Meter& meter, int category, Op op, double value) {
  return engine::Make<ValueCondition>(&meter, category, ValueOperator{op, value});
}

}  // namespace

TEST(ValueOperator, ComparesWithItsTolerances) {
  struct Case {
    Op op;
    double constant, value;
    bool meets;
  };
  for (const Case& c :
       {Case{Op::Equal, 5, 5.009, true}, Case{Op::Equal, 5, 5.01, false}, Case{Op::NotEqual, 5, 5.1, false},
        Case{Op::NotEqual, 5, 5.11, true}, Case{Op::NotEqual, 5, 5.05, false}, Case{Op::Greater, 5, 5, false},
        Case{Op::GEqual, 5, 5, true}, Case{Op::Less, 5, 4, true}, Case{Op::LEqual, 5, 5, true}}) {
    EXPECT_EQ((ValueOperator{c.op, c.constant}.Meets(c.value)), c.meets) << engine::EnumName(c.op) << c.value;
  }
  EXPECT_THROW((ValueOperator{static_cast<Op>(9), 1}.Meets(1)), std::out_of_range);
}

TEST(CompoundConditions, HoldWhenAllOrAnyDo) {
  TestRuntime game;
  Meter meter;
  CompoundConditions all, any;
  EXPECT_TRUE(all.Meets());
  any.mode = CompoundConditions::EvaluationMode::Any;
  EXPECT_FALSE(any.Meets());
  EXPECT_TRUE(any.MeetsOrEmpty());
  all.conditions = any.conditions = {When(meter, 0, Op::GEqual, 3), When(meter, 2, Op::GEqual, 1)};
  all.Setup();
  ConditionEar ear;
  all.Listen<&ConditionEar::Hear>(&ear, true);
  meter.Set(0, 3);
  meter.Set(1, 7);
  EXPECT_EQ(ear.heard, 1) << "nobody waits for category 1";
  EXPECT_FALSE(all.Meets());
  EXPECT_TRUE(any.Meets());
  EXPECT_EQ(all.Description(), "Open: 1: 0 GEqual 1 => False");
  meter.Set(2, 1);
  EXPECT_TRUE(all.Meets());
  all.TearDown();
  meter.Set(2, 0);
  EXPECT_EQ(ear.heard, 2);
}

TEST(CompoundConditions, GoOnWithoutAnInvalidOne) {
  TestRuntime game;
  Meter meter;
  CompoundConditions conditions;
  conditions.conditions = {engine::Make<ValueCondition>(), When(meter, 0, Op::GEqual, 0)};
  conditions.Setup();
  EXPECT_FALSE(conditions.Valid());
  EXPECT_FALSE(conditions.Meets());
  EXPECT_TRUE(conditions.conditions[0]->NoneOrMeets());
  EXPECT_TRUE(game.HasLogged("Invalid sub condition"));
}

TEST(ScriptableCondition, TellsOnlyOfWhatHoldsNow) {
  TestRuntime game;
  Meter meter;
  ScriptableCondition condition;
  EXPECT_TRUE(condition.Meets());
  condition.conditions = {When(meter, 0, Op::GEqual, 3)};
  condition.Setup();
  ConditionEar ear;
  condition.Listen<&ConditionEar::Hear>(&ear, true);
  meter.Set(0, 3);
  EXPECT_EQ(ear.heard, 1);
  meter.Set(0, 2);
  EXPECT_EQ(ear.heard, 1);
}
