/*
 * Checks the helpers for vectors, rectangles, boxes and big numbers against small cases worked out
 * by hand. Most of the cases sit on an edge: halves in rounding, crossed bounds, touching
 * rectangles, and boxes without extent along an axis.
 */
#include "utility/core/MathExtensions.h"

#include <gtest/gtest.h>

#include <cmath>

#include "utility/core/BigNumbers.h"

using namespace ElbrinExtra::MathExtensions;  // NOLINT
using ElbrinExtra::Axis;
using ElbrinExtra::ToIntType;
using engine::Bounds;
using engine::BoundsInt;
using engine::Rect;
using engine::RectInt;

TEST(MathExtensions, ChangesVectors) {
  EXPECT_EQ(Average(glm::vec2(2, 4)), 3);
  EXPECT_EQ(Set(glm::vec3(1, 2, 3), Axis::X | Axis::Z, 7), glm::vec3(7, 2, 7));
  // A two-part vector has no Z, so the call changes nothing.
  EXPECT_EQ(Set(glm::vec2(1, 2), Axis::Z, 7), glm::vec2(1, 2));
  EXPECT_TRUE(IsZero(glm::vec3(1e-6f, 0, 0)));
  EXPECT_TRUE(engine::Same(Rotate({1, 0}, 90), glm::vec2(0, 1)));
  // Halves go to the even neighbor.
  EXPECT_EQ(Rounded(glm::vec2(2.5f, 3.5f)), glm::ivec2(2, 4));
  EXPECT_EQ(ToInt(glm::vec3(1.5f, -1.5f, 0.2f), ToIntType::Ceil), glm::ivec3(2, -1, 1));
  EXPECT_EQ(ToInt(glm::vec2(1.7f, -1.7f), ToIntType(9)), glm::ivec2(2, -2));
  EXPECT_EQ(Clamp(glm::vec2(5, 0), glm::vec2(10, 10), glm::vec2(1, 1)), glm::vec2(10, 10));
  EXPECT_EQ(Clamp(glm::vec2(50, 3), glm::vec2(10, 1), glm::vec2(1, 4)), glm::vec2(1, 3));
}

TEST(MathExtensions, OverlapsAndGrowsRectangles) {
  // The rectangles share only the edge x = 2, which the last argument decides about.
  EXPECT_TRUE(Overlaps(RectInt{0, 0, 2, 2}, {2, 0, 2, 2}, true));
  EXPECT_FALSE(Overlaps(RectInt{0, 0, 2, 2}, {2, 0, 2, 2}, false));
  EXPECT_FALSE(Overlaps(RectInt{0, 0, 2, 2}, {3, 0, 2, 2}, true));
  EXPECT_EQ(Encapsulate(RectInt{0, 0, 2, 2}, RectInt{-1, 1, 2, 5}), (RectInt{-1, 0, 3, 6}));
  EXPECT_EQ(Encapsulate(Rect{0, 0, 2, 2}, glm::vec2(5, -1)), (Rect{0, -1, 5, 3}));
  // The amounts go to low x, high x, high y and low y: width 10 + 1 + 2, height 10 + 3 + 4.
  EXPECT_EQ(Grown(Rect{0, 0, 10, 10}, 1, 2, 3, 4), (Rect{-1, -4, 13, 17}));
  EXPECT_EQ(Scale(Rect{0, 0, 10, 4}, 0.5f), (Rect{2.5f, 1, 5, 2}));
  EXPECT_EQ(ToPositive(Rect{10, 0, -4, 3}), (Rect{6, 0, 4, 3}));
  EXPECT_EQ(ToRectInt(Rect{0.5f, 1.5f, 2.6f, 2.4f}), (RectInt{0, 2, 3, 2}));
  EXPECT_FALSE(Contains(Rect{0, 0, 4, 4}, Rect{1, 1, 3, 3}));  // the largest edges are outside
}

TEST(MathExtensions, FindsPlacesWithinRectangles) {
  // The height is 0 so that the inverse has to avoid a division by zero; it gives 0 there.
  const Rect rect{10, 20, 4, 0};
  EXPECT_EQ(InnerLerp(rect, 1.5f, 1), glm::vec2(16, 20));
  EXPECT_EQ(InnerInverseLerp(rect, 11, 25), glm::vec2(0.25f, 0));
  EXPECT_EQ(InnerInverseLerp(rect, 99, 25), glm::vec2(1, 0));
  // The last two factors name the far corner, not a size: x runs from 1 to 5 and y from 2 to 5.
  EXPECT_EQ(InnerLerp(Rect{0, 0, 10, 10}, 0.1f, 0.2f, 0.5f, 0.5f), (Rect{1, 2, 4, 3}));
  const std::vector<Rect> cells = Split(Rect{0, 0, 10, 4}, 2, 2);
  ASSERT_EQ(cells.size(), 4u);
  // Cells run along x first, then y.
  const glm::vec2 centers[] = {{2.5f, 1}, {7.5f, 1}, {2.5f, 3}, {7.5f, 3}};
  for (int i = 0; i < 4; ++i) EXPECT_EQ(cells[i].Center(), centers[i]);
  EXPECT_EQ(Split2D(Rect{0, 0, 10, 4}, 2, 3)(1, 0).x, 5);
  // Counts below 1 are treated as 1.
  EXPECT_EQ(Split(Rect{0, 0, 10, 4}, 0, -2).size(), 1u);
}

TEST(MathExtensions, MeasuresBoxes) {
  const Bounds box = Bounds::Between({0, 0, 0}, {2, 4, 0});
  EXPECT_EQ(GetCorners(box)[3], glm::vec3(0, 4, 0));
  EXPECT_EQ(GetCorners(BoundsInt{{1, 1, 1}, {1, 2, 3}})[6], glm::ivec3(2, 3, 1));
  // Without clamping, the flat z axis gives 5 / 0, infinity, or 0 / 0, NaN. The clamped form has
  // to give 0.
  EXPECT_EQ(InnerInverseLerp(box, {1, 9, 5}, true), glm::vec3(0.5f, 1, 0));
  EXPECT_TRUE(std::isinf(InnerInverseLerp(box, {1, 9, 5}).z));
  EXPECT_TRUE(std::isnan(InnerInverseLerp(box, {1, 9, 0}).z));
  // The factor -1 is clamped to 0 and 2 to 1, which leaves x from 1 to 2 and y from 0 to 2.
  EXPECT_EQ(Extract(box, {0.5f, -1, 0}, {2, 0.5f, 0}, true), Bounds::Between({1, 0, 0}, {2, 2, 0}));
  EXPECT_EQ(AsRectTopDown(Bounds::Between({1, 2, 3}, {4, 6, 8})), (Rect{1, 3, 3, 5}));
  EXPECT_EQ(InsideDistance(Bounds{{0, 0, 0}, {4, 6, 8}}, {1, 0, 0}), 1);
  BoundsInt cells{{0, 0, 0}, {2, 2, 2}};
  Encapsulate(cells, {1, 1, 1});
  EXPECT_EQ(cells, (BoundsInt{{0, 0, 0}, {2, 2, 2}}));
  // The box grows until its upper edge lies on the point, not one cell past it: z becomes 0 to 5.
  Encapsulate(cells, {-1, 1, 5});
  EXPECT_EQ(cells, (BoundsInt{{-1, 0, 0}, {3, 2, 5}}));
  EXPECT_EQ(Grown(cells, 1), (BoundsInt{{-2, -1, -1}, {5, 4, 7}}));
  for (const auto& [from, to] : GetEdges(Bounds{{0, 0, 0}, {2, 2, 2}})) EXPECT_EQ(glm::distance(from, to), 2);
}

TEST(MathExtensions, FollowsARayOutOfABox) {
  const Bounds box{{0, 0, 0}, {2, 4, 6}};
  EXPECT_EQ(IntersectRayFromInside(box, {{0, 0, 0}, {1, 0, 0}}), 1);
  // From y = 1 down to the lower face at y = -2.
  EXPECT_EQ(IntersectRayFromInside(box, {{0, 1, 0}, {0, -1, 0}}), 3);
  EXPECT_EQ(IntersectRayFromInside(box, {{0, 0, 0}, {0, 0, 0}}), 0);
  // A start outside gives nothing, even if the ray points at the box.
  EXPECT_EQ(IntersectRayFromInside(box, {{5, 0, 0}, {-1, 0, 0}}), std::nullopt);
}

TEST(BigNumbers, AreMultipliedAsWritten) {
  using engine::Decimal;
  // 2.5 becomes 2 and -2.5 becomes -2, so the result is not rounded down.
  EXPECT_EQ(Multiply(10, Decimal(0.25)), 2);
  EXPECT_EQ(Multiply(-10, Decimal(0.25)), -2);
  EXPECT_EQ(Multiply(7, Decimal(-1200.0)), -8400);
  EXPECT_EQ(Multiply(7, Decimal(0.0)), 0);
  EXPECT_EQ(LerpTo(0, 100, Decimal(0.5)), 50);
  // A binary 0.1 is not exactly a tenth, so the exact result needs the decimal digits as written.
  EXPECT_EQ(Multiply(engine::BigInteger("1000000000000000000000000000000"), Decimal(0.1)),
            engine::BigInteger("100000000000000000000000000000"));
}
