#include <gtest/gtest.h>

#include <limits>

#include "utility/core/CombinedCondition.h"
#include "utility/core/ComparisonOperator.h"

using namespace ElbrinExtra;  // NOLINT

TEST(ComparisonOperator, ComparesFromTheLeft) {
  using ComparisionOperatorUtils::IsTrue;
  const double nan = std::numeric_limits<double>::quiet_NaN();
  const bool less[] = {false, true, false, false, true, true},
             equal[] = {true, false, false, true, false, true};
  for (int i = 0; i < 6; ++i) {
    const ComparisonOperator comp = ComparisionOperatorUtils::AllOperators[i];
    EXPECT_EQ(IsTrue(comp, 2, 3), less[i]);
    EXPECT_EQ(IsTrue(comp, 3.0, 3), equal[i]);
    EXPECT_EQ(IsTrue(comp, nan, nan), comp == ComparisonOperator::NotEqual);
  }
  EXPECT_FALSE(IsTrue(ComparisonOperator(17), 1, 1));
  EXPECT_STREQ(ComparisionOperatorUtils::OperatorString(ComparisonOperator(3)), "_?_");
  NumericComparison comparison;
  comparison.a = 3;
  EXPECT_FALSE(comparison.IsTrue());
  comparison.comp = ComparisonOperator::GEqual;
  EXPECT_TRUE(comparison.IsTrue());
}

TEST(LogicOperatorType, CombinesBools) {
  using LogicOperatorTypeUtils::Combine;
  EXPECT_TRUE(Combine(LogicOperatorType::XOR, {true, true, true}));
  EXPECT_FALSE(Combine(LogicOperatorType::XOR, {true, true}));
  EXPECT_FALSE(Combine(LogicOperatorType::AND, std::vector<bool>()));
  EXPECT_FALSE(Combine(LogicOperatorType::AND, {true, false, true}));
  EXPECT_TRUE(Combine(LogicOperatorType::OR, {false, true}));
  EXPECT_FALSE(Combine(LogicOperatorType(7), {false, true}));
  EXPECT_TRUE(LogicOperatorTypeUtils::IsAll(LogicOperatorType(-1)));
  EXPECT_FALSE(LogicOperatorTypeUtils::IsAll(LogicOperatorType(3)));
}

namespace {

struct Listener : engine::Object {
  int changes = 0;
  void Count() { ++changes; }
};

}  // namespace

TEST(CombinedCondition, TellsWhenItsAnswerFlips) {
  Listener listener, a, b;
  CombinedCondition condition;
  condition.type = LogicOperatorType::OR;
  condition.OnValueChanged.Add<&Listener::Count>(&listener);
  condition.SetAll(true);
  EXPECT_FALSE(condition || condition.Get(&a));
  condition.Set(&a, true);
  condition.Set(&b, true);
  EXPECT_TRUE(condition && condition.Get(&b));
  EXPECT_EQ(listener.changes, 1);
  condition.Set(&a, false);
  EXPECT_EQ(listener.changes, 1);
  condition.Set(&b, false);
  EXPECT_FALSE(condition);
  EXPECT_EQ(listener.changes, 2);
  condition.SetAll(true);
  EXPECT_EQ(listener.changes, 3);
}

TEST(CombinedCondition, KeepsTheVotesOfThoseWhoHaveEnded) {
  auto a = std::make_unique<Listener>(), b = std::make_unique<Listener>();
  const CombinedCondition::Voter first = a.get(), second = b.get();
  CombinedCondition condition;
  condition.type = LogicOperatorType::OR;
  condition.Set(first, true);
  a.reset();
  b.reset();
  condition.Set(second, false);
  EXPECT_TRUE(condition && condition.Get(first));
  EXPECT_FALSE(condition.Get(second));
}

TEST(CombinedCondition, HasAnAnswerWithoutVotes) {
  Listener voter;
  CombinedCondition condition(true);
  EXPECT_TRUE(condition);
  condition.Set(&voter, false);
  EXPECT_FALSE(condition);
  condition.type = LogicOperatorType::XOR;
  EXPECT_TRUE(condition);
}
