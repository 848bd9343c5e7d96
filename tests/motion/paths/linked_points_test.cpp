/*
 * Checks how places between linked points are found, blended and smoothed. The fixture links four
 * points by hand and lists them in a chain. Lookups by distance or index go through Interpolator
 * and that chain, while Between builds a place directly from two points and a ratio, for the tests
 * of blending and smoothing.
 */
#include <gtest/gtest.h>

#include "motion/paths/InterpolationExt.h"
#include "motion/paths/Interpolator.h"
#include "tests/Near.h"

using namespace ElbrinExtra::Points;

namespace {

// A second point type, needed to show that typed getters refuse a foreign point.
class OtherPoint : public ALinked3DPointOf<OtherPoint> {};

/// Four points on the x axis, 2 m apart, the last one 2 m aside.
class LinkedPointsTest : public testing::Test {
 protected:
  LinkedPointsTest() {
    for (int i = 0; i < 4; ++i) {
      LinkedPoint& point = points[i];
      point.SetIndex(i);
      point.SetPos({2 * i, 0, i == 3 ? 2 : 0});
      // Distances are stored here, not measured: the totals are 0, 2, 4 and 6, and lookups by
      // distance go by them.
      point.SetDeltaDist(i > 0 ? 2 : 0);
      point.SetTotalDist(static_cast<float>(2 * i));
      point.SetPrev(i > 0 ? &points[i - 1] : nullptr);
      point.SetNext(i < 3 ? &points[i + 1] : nullptr);
      // The chain holds addresses into the array beside it, so the fixture must not be copied.
      chain.push_back(&point);
    }
  }
  // The ratio is passed on as it is, so that tests can also ask for more than 1.
  Interpolation Between(int a, int b, float ratio) {
    Interpolation place;
    place.SetA(&points[a]);
    place.SetB(&points[b]);
    place.SetRatio(ratio);
    return place;
  }
  LinkedPoint points[4];
  std::vector<LinkedPoint*> chain;
};

}  // namespace

TEST_F(LinkedPointsTest, AreFoundByDistanceAndByNumber) {
  EXPECT_TRUE(Near(Interpolator::Interpolate<Interpolation>(chain, 3)->Position(), {3, 0, 0}));
  // A distance that hits a point exactly gives that point as both A and B.
  const auto exact = Interpolator::Interpolate<Interpolation>(chain, 4);
  EXPECT_EQ(exact->A(), &points[2]);
  EXPECT_EQ(exact->B(), &points[2]);
  // Outside the range from 0 to 6 there is no place; the distance is not clamped.
  EXPECT_FALSE(Interpolator::Interpolate<Interpolation>(chain, -1));
  EXPECT_FALSE(Interpolator::Interpolate<Interpolation>(chain, 7));
  EXPECT_TRUE(Near(Interpolator::InterpolateFromPoint<Interpolation>(chain, 1, 1)->Position(), {3, 0, 0}));
  // Index 1.25 is a quarter of the way from x = 2 to x = 4. The last argument turns on clamping,
  // which below makes -1 the first point instead of null.
  EXPECT_TRUE(
      Near(Interpolator::InterpolateIndex<Interpolation>(chain, 1.25f, false)->Position(), {2.5f, 0, 0}));
  EXPECT_FALSE(Interpolator::InterpolateIndex<Interpolation>(chain, -1, false));
  EXPECT_TRUE(Near(Interpolator::InterpolateIndex<Interpolation>(chain, -1, true)->Position(), {0, 0, 0}));
}

TEST_F(LinkedPointsTest, AreJoinedByASmoothLine) {
  EXPECT_TRUE(Near(Between(1, 2, 0).SmoothPosition(), {2, 0, 0}));
  EXPECT_TRUE(Near(Between(1, 2, 1).SmoothPosition(), {4, 0, 0}));
  EXPECT_LT(Between(1, 2, 0.5f).SmoothPosition().z, 0);                // it swings out before the turn
  EXPECT_TRUE(Near(Between(0, 1, 0.5f).SmoothPosition(), {1, 0, 0}));  // nothing stands before
  // A ratio of 1.5 counts as 1; otherwise x would be 5.
  EXPECT_TRUE(Near(Between(1, 2, 1.5f).Position(), {4, 0, 0}));
}

TEST_F(LinkedPointsTest, BlendAnyValue) {
  const Interpolation place = Between(1, 2, 0.25f);
  // The getters are called with a point, so its index tells the two ends apart.
  const auto first = [&](const LinkedPoint& point) { return point.Index() == 1; };
  EXPECT_FLOAT_EQ(InterpolationExt::GetFloat(place, [&](auto& p) { return first(p) ? 2.0f : 4.0f; }), 2.5f);
  EXPECT_DOUBLE_EQ(InterpolationExt::GetDouble(place, [&](auto& p) { return first(p) ? 2.0 : 4.0; }), 2.5);
  EXPECT_FLOAT_EQ(
      InterpolationExt::GetFloat(Between(1, 2, 1.5f), [&](auto& p) { return first(p) ? 2.0f : 4.0f; }), 4);
  // Direction and length are blended separately: halfway between lengths 1 and 3 is 2, and (1, 0,
  // 1) times the root of 2 is that long.
  const glm::vec3 turned = InterpolationExt::GetVector3Slerp(
      Between(1, 2, 0.5f), [&](auto& p) { return first(p) ? glm::vec3(0, 0, 1) : glm::vec3(3, 0, 0); });
  EXPECT_TRUE(Near(turned, glm::vec3(1, 0, 1) * std::sqrt(2.0f)));
  const glm::quat half = InterpolationExt::GetQuaternionSlerp(Between(1, 2, 0.5f), [&](auto& p) {
    return engine::FromEuler({0, first(p) ? 0 : 90, 0});
  });
  EXPECT_TRUE(Near(engine::ToEuler(half), {0, 45, 0}, 1e-3f));
}

TEST_F(LinkedPointsTest, KeepToTheirOwnType) {
  OtherPoint other;
  Interpolation place = Between(1, 2, 0);
  // SetAA accepts a point of any type, but the typed A() then answers null. The same holds for
  // SetANext and Next below.
  place.SetAA(&other);
  EXPECT_EQ(place.A(), nullptr);
  points[0].SetANext(&other);
  EXPECT_EQ(points[0].Next(), nullptr);
}
