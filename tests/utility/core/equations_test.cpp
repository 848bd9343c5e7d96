#include <gtest/gtest.h>

#include <cmath>

#include "utility/core/LineEquation.h"
#include "utility/core/QuadraticEquation.h"

using namespace ElbrinExtra;  // NOLINT

TEST(QuadraticEquation, FindsRootsAndCoefficients) {
  const QuadraticEquation equation{1, -3, 2};
  EXPECT_EQ(equation.Evaluate(2), 0);
  EXPECT_EQ(equation.FindX(), 2);
  EXPECT_EQ(equation.FindX(true), 1);
  EXPECT_EQ(QuadraticEquation::FindX(0, 2, -4), 2);
  EXPECT_TRUE(std::isnan(QuadraticEquation::FindX(0, 0, 5)));
  EXPECT_TRUE(std::isnan(QuadraticEquation::FindX(1, 0, 1)));
  EXPECT_EQ(QuadraticEquation::FindA(-3, 2, 1), 1);
  EXPECT_EQ(QuadraticEquation::FindB(1, 2, 1), -3);
  EXPECT_EQ(QuadraticEquation::FindC(1, -3, 1), 2);
  EXPECT_TRUE(std::isnan(QuadraticEquation::FindA(1, 1, 0)));
  EXPECT_EQ(equation.ToString(), "f(x) = 1x^2 + -3x + 2");
}

TEST(LineEquation, IsFollowedToACoordinate) {
  const LineEquation line{{0, 10, 0}, {0, -1, 1}};
  EXPECT_EQ(line.EvaluateAt({}, 0, {}), glm::vec3(0, 0, 10));
  EXPECT_EQ(line.EvaluateAt(0, 0, {}), glm::vec3(0, 0, 10));
  EXPECT_EQ(line.EvaluateAt(5, {}, {}), std::nullopt);
  EXPECT_EQ(line.EvaluateAt({}, {}, {}), std::nullopt);
}
