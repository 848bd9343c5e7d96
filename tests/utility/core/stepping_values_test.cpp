#include <gtest/gtest.h>

#include "utility/core/ExpressionValue.h"
#include "utility/core/IncrementValue.h"
#include "utility/core/Padding.h"

using namespace ElbrinExtra;  // NOLINT
using Type = IncrementValue::Type;
using ClampType = IncrementValue::ClampType;

TEST(IncrementValue, GrowsWithEachStep) {
  struct Case {
    IncrementValue rule;
    int step;
    float value;
  };
  const Case cases[] = {
      {{Type::Add, 10, 2.5f, ClampType::None, {}}, 3, 17.5f},
      {{Type::Mult, 2, 3, ClampType::None, {}}, 3, 54},
      {{Type::Pow, 2, 0.5f, ClampType::None, {}}, 3, 2.828427f},
      {{Type(9), 2, 0.5f, ClampType::None, {}}, 3, 2},
      {{Type::Add, 10, 20, ClampType::Max, {0, 50}}, 3, 50},
      {{Type::Add, 10, -1, ClampType::Min, {20, 100}}, 3, 20},
      {{Type::Add, 10, 1, ClampType::Both, {50, 20}}, 3, 20},
  };
  for (const Case& c : cases) {
    EXPECT_NEAR(c.rule.GetValue(c.step), c.value, 1e-5) << c.rule.GetFormula();
    EXPECT_NEAR(c.rule.GetValueDouble(c.step), c.value, 1e-5) << c.rule.GetFormula();
  }
}

TEST(IncrementValue, KeepsWholeUnitsOfAnySize) {
  EXPECT_EQ((IncrementValue{Type::Add, 0.5f, 0.25f, ClampType::None, {}}).GetValueBigInt(10), 3);
  EXPECT_EQ((IncrementValue{Type::Mult, 1000, 2, ClampType::None, {}}).GetValueBigInt(10), 1024000);
  EXPECT_EQ((IncrementValue{Type::Mult, 1.1f, 10, ClampType::None, {}}).GetValueBigInt(20),
            engine::BigInteger("110000000000000000000"));
  EXPECT_EQ((IncrementValue{Type::Pow, 10, 2, ClampType::None, {}}).GetValueBigInt(15),
            engine::BigInteger("1000000000000000000000000000000"));
  EXPECT_EQ((IncrementValue{Type::Pow, 10, 2, ClampType::Both, {7.9f, 2}}).GetValueBigInt(15), 7);
  EXPECT_THROW((IncrementValue{Type::Mult, 1, 10, ClampType::None, {}}).GetValueBigInt(30),
               std::overflow_error);
  EXPECT_THROW((IncrementValue{Type::Pow, 10, -1, ClampType::None, {}}).GetValueBigInt(2), std::out_of_range);
}

TEST(IncrementValue, WritesItsFormula) {
  EXPECT_EQ((IncrementValue{Type::Add, 5, -2, ClampType::Both, {0, 100}}).GetFormula(),
            "f(x) = 5 - 2*x  , 0 <= f(x) <= 100");
  EXPECT_EQ((IncrementValue{Type::Mult, 2, 1.5f, ClampType::None, {}}).GetFormula(), "f(x) = 2 * 1.5^x ");
  EXPECT_EQ((IncrementValue{Type::Pow, 2, 1.5f, ClampType::Max, {0, 9}}).GetFormula(),
            "f(x) = 2 ^ (1.5*x)  , f(x) <= 9");
}

TEST(ExpressionValue, EvaluatesItsFormula) {
  struct Case {
    const char* formula;
    float x, value;
  };
  for (const Case c : {Case{"2*x+1", 3, 7},
                       {"x^2", -3, 9},
                       {"2-x", -3, 5},
                       {"x", 1e20f, 1e20f},
                       {"", 3, 0},
                       {"2*", 3, 0},
                       {"2*y", 3, 0},
                       {"max(1,2)", 3, 0},
                       {"min(1,2)", 3, 1}}) {
    EXPECT_FLOAT_EQ(ExpressionValue{c.formula}.GetValue(c.x), c.value) << c.formula;
  }
}

TEST(Padding, MovesTheEdgesOfARectangle) {
  const Padding padding(2, 1);
  const engine::Rect rect{0, 0, 10, 10};
  EXPECT_EQ(padding.Vert(), 4);
  EXPECT_EQ(padding.InsetRect(rect), (engine::Rect{1, 2, 8, 6}));
  EXPECT_EQ(padding.OutsetRect(rect), (engine::Rect{-1, -2, 12, 14}));
  EXPECT_EQ(Padding(engine::Rect{1, 2, 8, 6}, rect), padding);
  EXPECT_EQ(Padding(4, 3, 2, 1).InsetRect(rect), (engine::Rect{2, 3, 7, 3}));
}
