/*
 * Checks paths made of straight pieces: their measures, places looked up by distance or by point,
 * smoothing, crossings, and a trail that grows at one end and is cut at the other. Most tests use
 * Corner, whose sides of 3, 4 and 5 keep the expected numbers whole. A LinearPath holds the plain
 * points, and ProcessedLinearPath adds distances and directions to them.
 */
#include <gtest/gtest.h>

#include "motion/paths/AppendingPath.h"
#include "motion/paths/ComplexPath.h"
#include "motion/paths/LinearPath.h"
#include "motion/paths/PathProcessUtils.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "tests/Near.h"

using namespace ElbrinExtra::Pathing;

namespace {

/// 3 m to the right, then 4 m forwards; closed, 5 m back.
LinearPath Corner(bool isClosed) { return {{{0, 0, 0}, {3, 0, 0}, {3, 0, 4}}, isClosed}; }

}  // namespace

TEST(ProcessedLinearPath, MeasuresOpenAndClosedPaths) {
  const ProcessedLinearPath open(Corner(false)), closed(Corner(true)), none(LinearPath{});
  EXPECT_EQ(open.length(), 7);
  EXPECT_EQ(closed.length(), 12);
  EXPECT_EQ(closed.openLength(), 7);
  // The closing piece of 5 m is stored at the first point, to which it leads. The total there
  // still begins at 0.
  EXPECT_EQ(closed.points()[0].deltaDist, 5);
  EXPECT_EQ(closed.points()[0].totalDist, 0);
  EXPECT_TRUE(Near(open.points()[2].dir, {0, 0, 1}));
  // On a closed path the last point looks back to the start, (-3, 0, -4) divided by 5. On an open
  // one it keeps the direction of the last piece.
  EXPECT_TRUE(Near(closed.points()[2].dir, {-0.6f, 0, -0.8f}));
  EXPECT_EQ(none.length(), 0);
  EXPECT_FALSE(none.Interpolate(0));
}

TEST(ProcessedLinearPath, FindsPlacesByTheirDistance) {
  const ProcessedLinearPath open(Corner(false)), closed(Corner(true));
  struct Case {
    const ProcessedLinearPath& path;
    float dist;
    glm::vec3 place;
  };
  // Open paths clamp the distance, closed ones wrap it at 12: 13 becomes 1 and -5 becomes 7. At
  // 9.5 it is half of the closing piece.
  const Case cases[] = {
      {open, -1, {0, 0, 0}},   {open, 5, {3, 0, 2}},    {open, 100, {3, 0, 4}},       {closed, 1, {1, 0, 0}},
      {closed, 13, {1, 0, 0}}, {closed, -5, {3, 0, 4}}, {closed, 9.5f, {1.5f, 0, 2}},
  };
  for (const Case& c : cases) {
    const auto found = c.path.Interpolate(c.dist);
    ASSERT_TRUE(found) << c.dist;
    EXPECT_TRUE(Near(found->position(), c.place)) << c.dist;
  }
  const auto corner = open.Interpolate(3);
  EXPECT_EQ(corner->point1(), corner->point2());
  // Places 1 cm apart stay distinct while sharing is switched off.
  EXPECT_TRUE(Near(open.Interpolate(3.01f)->position(), {3, 0, 0.01f}));
  EXPECT_TRUE(Near(open.Interpolate(3.02f)->position(), {3, 0, 0.02f}));
  EXPECT_FALSE(open.Interpolate(NAN));
  // A closed path of length 0 leaves nothing to wrap the distance by, so there is no place on it.
  EXPECT_FALSE(ProcessedLinearPath({{{1, 0, 0}, {1, 0, 0}}, true}).Interpolate(0));
}

TEST(ProcessedLinearPath, SharesPlacesThatLieCloseTogetherIfItMay) {
  const ProcessedLinearPath path(Corner(false));
  // The switch is static and holds for all paths, so it must be reset at the end or later tests
  // would get shared places too.
  ProcessedLinearPath::AllowCachedInterpolation = true;
  EXPECT_TRUE(Near(path.Interpolate(0.01f)->position(), {0.01f, 0, 0}));
  // Gets the place found for 0.01 just before, so the order of these calls matters.
  EXPECT_TRUE(Near(path.Interpolate(0.02f)->position(), {0.01f, 0, 0}));
  EXPECT_TRUE(Near(path.Interpolate(0.07f)->position(), {0.07f, 0, 0}));
  EXPECT_FALSE(path.Interpolate(NAN)) << "it takes nobody's place";
  ProcessedLinearPath::AllowCachedInterpolation = false;
}

TEST(ProcessedLinearPath, SamplesSmoothlyAndInEqualSteps) {
  const ProcessedLinearPath path({{{0, 0, 0}, {2, 0, 0}, {4, 0, 2}, {6, 0, 2}}, false});
  // Five points make four steps of 7 / 4 = 1.75 m, with both ends included.
  EXPECT_TRUE(Near(ProcessedLinearPath(Corner(false)).Explode(5),
                   {{0, 0, 0}, {1.75f, 0, 0}, {3, 0, 0.5f}, {3, 0, 2.25f}, {3, 0, 4}}));
  // A third of its length three times is more than its length.
  EXPECT_EQ(ProcessedLinearPath({{{0, 0, 0}, {0.87f, 0, 0}}}).Explode(4).back(), glm::vec3(0.87f, 0, 0));
  // This is the middle of the slanted piece. The bends before and after it mirror each other, so
  // the smooth line meets the straight one there.
  const auto smooth = path.Interpolate(2 + std::sqrt(2.0f));
  EXPECT_TRUE(Near(smooth->position(), {3, 0, 1}, 1e-3f));
  EXPECT_TRUE(Near(smooth->smoothPosition(), {3, 0, 1}, 1e-3f));
  const auto early = path.Interpolate(2 + std::sqrt(0.5f));
  EXPECT_LT(early->smoothPosition().z, early->position().z - 0.01f);  // it has not turned all the way yet
  EXPECT_EQ(path.SmoothExplode(2)[1], glm::vec3(6, 0, 2));
}

TEST(ProcessedLinearPath, TellsWhereALineCrossesItFirst) {
  const ProcessedLinearPath path({{{0, 0, 0}, {9, 0, 0}, {9, 0, 4}, {0, 0, 4}}, true});
  EXPECT_NEAR(path.IntersectSegment({2, 0, -1}, {2, 0, 9}).value(), 2, 1e-4f);
  // First is meant along the line, not the path. From this side it meets the far edge first, at 9
  // + 4 + 7 = 20 m.
  EXPECT_NEAR(path.IntersectSegment({2, 0, 9}, {2, 0, -1}).value(), 9 + 4 + 7, 1e-4f);
  EXPECT_FALSE(path.IntersectSegment({-1, 0, 2}, {1, 0, 2}));
}

TEST(PathProcessUtils, FindsPlacesByPoints) {
  const ProcessedLinearPath path(Corner(false));
  // The whole part of the index names a point and the rest a share of the next piece: 1.5 is
  // halfway from (3, 0, 0) to (3, 0, 4).
  const auto at = [&](float index, bool clamped) {
    return PathProcessUtils::InterpolatePosition(path.points(), index, clamped);
  };
  EXPECT_TRUE(Near(at(1.5f, false)->position(), {3, 0, 2}));
  EXPECT_TRUE(Near(at(-1, true)->position(), {0, 0, 0}));
  EXPECT_FALSE(at(-1, false));
  EXPECT_FALSE(at(9, true));
  EXPECT_TRUE(Near(PathProcessUtils::InterpolateFromPoint(path.points(), 1, 1)->position(), {3, 0, 1}));
  EXPECT_FALSE(PathProcessUtils::InterpolateFromPoint(path.points(), 3, 1));
}

TEST(AppendingPath, GrowsAndIsCutAtItsStart) {
  AppendingPath trail;
  EXPECT_FALSE(trail.Interpolate(0));
  // The repeated point is dropped, and the point at 1 goes because it lies on a straight line.
  for (const float x : {0.0f, 0.0f, 1.0f, 2.0f}) trail.Append({x, 0, 0});
  ASSERT_EQ(trail.Points().size(), 2u);  // the last two steps are one
  EXPECT_EQ(trail.Length(), 2);
  trail.Append({2, 0, 3});
  // The cut falls inside the first piece, so the start moves to x = 1.5 and the later totals
  // shrink by 1.5.
  trail.TrimStart(1.5f);
  EXPECT_TRUE(Near(trail.Points()[0].pos, {1.5f, 0, 0}));
  EXPECT_FLOAT_EQ(trail.Points()[1].totalDist, 0.5f);
  EXPECT_FLOAT_EQ(trail.Length(), 3.5f);
  EXPECT_TRUE(Near(trail.InterpolateFromEnd(1)->position(), {2, 0, 2}));
  // Just 0.5 m is left before the corner, so the corner is dropped and the trail starts 0.5 m
  // behind it.
  trail.TrimStart(1);
  EXPECT_TRUE(Near(trail.Interpolate(0)->position(), {2, 0, 0.5f}));
  EXPECT_TRUE(Near(trail.Interpolate(9)->position(), {2, 0, 3}));
  trail.Append({5, 0, 3});
  // 2.5 m to the new corner and 1 m beyond it.
  EXPECT_TRUE(Near(trail.Interpolate(3.5f)->position(), {3, 0, 3}));
  // Cutting more than the 5.5 m that are left empties the trail.
  trail.TrimStart(9);
  EXPECT_TRUE(trail.Points().empty());
}

TEST(ComplexControlPoint, HidesHandlesThatItDoesNotUse) {
  ComplexControlPoint point;
  point.SetPrevHandle({1, 2, 3});
  // The value is kept, not lost: it shows as soon as the type is Free.
  EXPECT_EQ(point.PrevHandle(), glm::vec3(0));
  point.prevHandleType = ComplexControlPoint::HandleType::Free;
  EXPECT_EQ(point.PrevHandle(), glm::vec3(1, 2, 3));
}
