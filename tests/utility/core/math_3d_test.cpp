/*
 * Checks the 3D geometry helpers, the mesh flags and the launch trajectories, partly with cases
 * worked out by hand and partly with random ones. The random segment tests measure each distance a
 * second time through ClosestPointOnSegment, so a change there also moves the results expected of
 * SegmentsShortestPath. Random tests start their own generator from a fixed number, so a failure
 * comes back on the next run.
 */
#include "tests/Near.h"
#include "utility/core/Math3DUtils.h"
#include "utility/core/MeshProp.h"
#include "utility/core/TrajectoryCalculator.h"

using namespace ElbrinExtra::Math3DUtils;
using engine::Bounds;
using glm::vec3;

namespace {

// The order of draws is fixed: x and y come from declarators that run in turn, and braces are
// evaluated left to right. As arguments of a plain function call the draws could happen in another
// order, and one seed would give different points.
vec3 RandomPointInSpace(engine::Random& random) {
  const float x = random.Range(-10.0f, 10.0f), y = random.Range(-10.0f, 10.0f);
  return {x, y, random.Range(-10.0f, 10.0f)};
}

float DistanceToSegment(vec3 point, vec3 a, vec3 b) {
  return glm::distance(point, ClosestPointOnSegment(point, a, b).position);
}

}  // namespace

TEST(SpatialLines, ProjectPoints) {
  // The direction need not have length 1: the dot product 2 over its squared length 4 gives 0.5,
  // and half of (2, 0, 0) is (1, 0, 0). The next point lies behind its direction and gives zero,
  // not a backward vector.
  EXPECT_TRUE(Near(ProjectForward({1, 1, 0}, {2, 0, 0}), {1, 0, 0}));
  EXPECT_TRUE(Near(ProjectForward({-1, 1, 0}, {1, 0, 0}), {0, 0, 0}));
  // The result leads from the point to the line: foot (1, 0, 0) minus point (1, 2, 0).
  EXPECT_EQ(PointToLine({1, 2, 0}, {0, 0, 0}, {1, 0, 0}), vec3(0, -2, 0));
  // A zero direction gives the line's own point, where dividing by its squared length would give
  // NaN.
  EXPECT_EQ(ProjectPointOnLine({1, 2, 0}, {3, 3, 3}, {0, 0, 0}), vec3(3, 3, 3));

  // The plain projection may leave the segment: 3 along a length of 2 is factor 1.5. The closest
  // point below stops at the end, with factor 1.
  const PointOnLine beyond = ProjectPointOnSegment({3, 1, 0}, {0, 0, 0}, {2, 0, 0});
  EXPECT_EQ(beyond.position, vec3(3, 0, 0));
  EXPECT_EQ(beyond.factor, 1.5f);
  EXPECT_FALSE(beyond.IsOnSegment());
  const PointOnLine closest = ClosestPointOnSegment({3, 1, 0}, {0, 0, 0}, {2, 0, 0});
  EXPECT_EQ(closest.position, vec3(2, 0, 0));
  EXPECT_EQ(closest.factor, 1);
}

TEST(SpatialSegments, WithoutLengthCountAsTheirStart) {
  const vec3 spot(1, 2, 3), point(5, 1, 0), start(0, 0, 0), end(10, 0, 0);
  const PointOnLine closest = ClosestPointOnSegment(point, spot, spot);
  EXPECT_EQ(closest.position, spot);
  EXPECT_EQ(closest.factor, 0);

  // The factors r1 and r2 are fractions of the first and second segment. The point stands 1 above
  // the middle of a length of 10, so r1 is 5 / 10, and the lengthless one reports 0.
  const ShortestPath toSpot = SegmentsShortestPath(start, end, point, point);
  EXPECT_EQ(toSpot.distanceSquared, 1);
  EXPECT_EQ(toSpot.r1, 0.5f);
  EXPECT_EQ(toSpot.r2, 0);
  const ShortestPath fromSpot = SegmentsShortestPath(point, point, start, end);
  EXPECT_EQ(fromSpot.distanceSquared, 1);
  EXPECT_EQ(fromSpot.r1, 0);
  EXPECT_EQ(fromSpot.r2, 0.5f);
  // Two lengthless segments leave the distance of two points: 1 + 4 + 9 = 14.
  EXPECT_EQ(SegmentsShortestPath(start, start, spot, spot).distanceSquared, 14);
}

TEST(SpatialSegments, ShortestPathTouchesBoth) {
  const ShortestPath path = SegmentsShortestPath({0, 0, 0}, {2, 0, 0}, {1, 1, 0}, {1, 3, 0});
  EXPECT_EQ(path.distanceSquared, 1);
  EXPECT_EQ(path.r1, 0.5f);
  EXPECT_EQ(path.r2, 0);

  engine::Random random(5);
  for (int i = 0; i < 2000; ++i) {
    const vec3 a = RandomPointInSpace(random), b = RandomPointInSpace(random), c = RandomPointInSpace(random),
               d = RandomPointInSpace(random);
    const ShortestPath found = SegmentsShortestPath(a, b, c, d);
    const vec3 onFirst = glm::mix(a, b, found.r1), onSecond = glm::mix(c, d, found.r2);
    const float distance = std::sqrt(found.distanceSquared);
    // The factors and the distance are separate results and have to describe the same pair of
    // points. Segments are convex, so if each point is also the nearest one to the other segment,
    // the pair is the shortest of all.
    ASSERT_NEAR(glm::distance(onFirst, onSecond), distance, 1e-4f);
    // No other point of either is nearer.
    ASSERT_NEAR(DistanceToSegment(onFirst, c, d), distance, 1e-4f);
    ASSERT_NEAR(DistanceToSegment(onSecond, a, b), distance, 1e-4f);
  }
}

TEST(SpatialSegments, ParallelOnesKeepTheirDistance) {
  engine::Random random(9);
  for (int i = 0; i < 2000; ++i) {
    const vec3 a = RandomPointInSpace(random), direction = RandomPointInSpace(random),
               c = RandomPointInSpace(random);
    // The factor may be negative or near zero, so the second segment can run the opposite way or
    // almost vanish.
    const vec3 b = a + direction, d = c + direction * random.Range(-2.0f, 2.0f);
    // Between parallel segments the shortest distance is always reached at one of the four ends,
    // so the least of these is the right answer.
    const float nearest = std::min({DistanceToSegment(a, c, d), DistanceToSegment(b, c, d),
                                    DistanceToSegment(c, a, b), DistanceToSegment(d, a, b)});
    ASSERT_NEAR(std::sqrt(SegmentsShortestPath(a, b, c, d).distanceSquared), nearest, 1e-3f);
    ASSERT_FALSE(SegmentsApproxIntersect(a, b, c, d));
  }
}

TEST(SpatialSegments, CrossInTheMiddleOfTheirNearestPoints) {
  // The nearest points are (1, 0, 0) and (1, 5, 0), and the result is their middle. A gap of 5
  // still counts as a crossing.
  const auto crossing = SegmentsApproxIntersect({0, 0, 0}, {2, 0, 0}, {1, 5, -1}, {1, 5, 1});
  EXPECT_EQ(crossing, vec3(1, 2.5f, 0));
  // These come back empty because the nearest points of the endless lines lie past the end of the
  // first segment, then past the start of the second. The last has a lengthless segment, which
  // gives nothing even though it lies on the other.
  EXPECT_FALSE(SegmentsApproxIntersect({0, 0, 0}, {2, 0, 0}, {3, 0, -1}, {3, 0, 1}));
  EXPECT_FALSE(SegmentsApproxIntersect({0, 0, 0}, {2, 0, 0}, {1, 0, 1}, {1, 0, 2}));
  EXPECT_FALSE(SegmentsApproxIntersect({1, 0, 0}, {1, 0, 0}, {1, 0, -1}, {1, 0, 1}));
}

TEST(SpatialSegments, NearestOfManyIsTheLastOfEquals) {
  using Line = std::vector<vec3>;
  const auto segments = [](const Line& line) {
    std::vector<std::pair<int, int>> pairs;
    for (int i = 1; i < static_cast<int>(line.size()); ++i) pairs.emplace_back(i - 1, i);
    return pairs;
  };
  const Line line{{0, 9, 0}, {0, 9, 0}, {0, 0, 0}, {4, 0, 0}, {0, 0, 0}};  // begins with one without length
  const auto position = [&line](int i) { return line[static_cast<std::size_t>(i)]; };

  // (1, 0, 0) is equally near on segment 2-3, at factor 0.25, and on the way back 3-4, at 0.75.
  // The later one wins.
  const auto nearest =
      GetNearestPositionOnSegments({1, 0.5f, 0}, std::vector<Line>{line}, segments, position);
  ASSERT_TRUE(nearest);
  EXPECT_EQ(nearest->position, vec3(1, 0, 0));
  EXPECT_EQ(nearest->segment, std::pair(3, 4));
  EXPECT_EQ(nearest->factor, 0.75f);
  EXPECT_FALSE(GetNearestPositionOnSegments({1, 1, 0}, std::vector<Line>(), segments, position));
  EXPECT_FALSE(GetNearestPositionOnSegments({1, 1, 0}, std::vector<Line>{Line()}, segments, position));
}

TEST(SpatialCurve, PassesThroughItsMiddlePoints) {
  const vec3 p0(0, 0, 0), p1(1, 2, 0), p2(3, 2, 1), p3(5, 0, 0);
  EXPECT_TRUE(Near(GetCatmullRomPosition(0, p0, p1, p2, p3), p1));
  EXPECT_TRUE(Near(GetCatmullRomPosition(1, p0, p1, p2, p3), p2));
  // Halfway the weights are -1, 9, 9 and -1 sixteenths, so x is (9 + 27 - 5) / 16 = 1.9375. The
  // outer points only bend the curve.
  EXPECT_TRUE(Near(GetCatmullRomPosition(0.5f, p0, p1, p2, p3), {1.9375f, 2.25f, 0.5625f}));
}

TEST(SpatialTriangle, RandomPointsLieInItHoweverItStands) {
  const vec3 a(0, 0, 0), b(4, 0, 0);
  for (const vec3 c : {vec3(0, 0, 3), vec3(0, 0, -3), vec3(0, 3, 0)}) {  // lying, turned over, upright
    engine::Random random(11);
    float furthest = 0;
    for (int i = 0; i < 500; ++i) {
      const vec3 p = RandomPointInTriangle(a, b, c, random);
      // With a at the origin and c at right angles to b, these are the shares of b and c in p.
      // Inside the triangle neither is negative and their sum is at most 1.
      const float alongB = p.x / 4, alongC = glm::dot(p, c) / 9;
      ASSERT_GE(alongB, 0);
      ASSERT_GE(alongC, 0);
      ASSERT_LE(alongB + alongC, 1.00001f);
      furthest = std::max(furthest, alongB + alongC);
    }
    // Shows that the points also reach the edge opposite a and do not crowd around a.
    EXPECT_GT(furthest, 0.95f);
  }
  // Height is ignored: seen from above, (1, 1) has shares 1/4 + 1/3 and lies inside, while (3, 3)
  // has 3/4 + 1 and lies outside.
  EXPECT_TRUE(IsPointInTriangle({1, 99, 1}, a, {4, 7, 0}, {0, -3, 3}));
  EXPECT_FALSE(IsPointInTriangle({3, 0, 3}, a, {4, 7, 0}, {0, -3, 3}));
}

TEST(SpatialBounds, EncloseWhatTheyAreGiven) {
  EXPECT_EQ(GetBounds(std::vector<vec3>{{0, 0, 0}, {2, 4, 6}}), (Bounds{{1, 2, 3}, {2, 4, 6}}));
  EXPECT_EQ(GetBounds(std::vector<vec3>()), Bounds{});
  const auto cells = GetBounds(std::vector<glm::ivec3>{{1, 2, 3}, {4, 0, 3}});
  // Whole-number bounds hold the smallest corner and the plain difference to the largest, so a
  // single layer has size 0.
  EXPECT_EQ(cells.position, glm::ivec3(1, 0, 3));
  EXPECT_EQ(cells.size, glm::ivec3(3, 2, 0));

  const Bounds one{{1, 1, 1}, {2, 2, 2}}, other{{5, 0, 0}, {2, 2, 2}};
  EXPECT_EQ(UnionBounds(std::vector{one}), one);
  EXPECT_EQ(UnionBounds(std::vector{one, other}), (Bounds{{3, 0.5f, 0.5f}, {6, 3, 3}}));
  EXPECT_EQ(UnionBounds({}), Bounds{});
  EXPECT_EQ(AverageVectors(std::vector<vec3>{{1, 2, 3}, {3, 4, 5}}), vec3(2, 3, 4));

  // The matrices are indexed by column first, so turned sends x to -z and z to x. The center goes
  // to (0, 0, -1) and only then moves by 10; the other order would end at (0, 0, -11).
  glm::mat4 turned(0), moved(1);  // a quarter turn about up, then a step to the right
  turned[0][2] = -1;
  turned[1][1] = turned[2][0] = turned[3][3] = 1;
  moved[3][0] = 10;
  const Bounds there = ApproxTransformBounds({{1, 0, 0}, {4, 2, 6}}, turned, moved);
  EXPECT_TRUE(Near(there.center, {10, 0, -1}));
  EXPECT_TRUE(Near(there.size, {6, 2, 4}));
}

TEST(MeshProp, ContainsWhatItSharesABitWith) {
  using namespace ElbrinExtra;
  const MeshProp some = MeshProp::Verts | MeshProp::UV8s;
  EXPECT_TRUE(MeshPropExt::Contains(some, MeshProp::UV8s));
  EXPECT_FALSE(MeshPropExt::Contains(some, MeshProp::Norms));
  for (std::size_t i = 0; i < MeshPropExt::AllProps.size(); ++i) {
    // Ties the list to the bits: entry i has to be bit i, with no gaps.
    EXPECT_EQ(static_cast<int>(MeshPropExt::AllProps[i]), 1 << i);
  }
}

TEST(Trajectory, LeadsToItsEnd) {
  using namespace ElbrinExtra::TrajectoryCalculator;
  for (const float gravity : {-10.0f, 10.0f}) {
    // Rising 5 at gravity 10 takes a start speed of sqrt(2 * 10 * 5) = 10 and 1 second, and
    // falling takes another, so x needs 10 / 2 = 5. The sign of gravity makes no difference.
    const Launch level = CalculateStartVelocity({0, 0, 0}, {10, 0, 0}, 5, gravity);
    EXPECT_TRUE(Near(level.velocity, {5, 10, 0}));
    EXPECT_FLOAT_EQ(level.time, 2);
  }
  // The target is 5 above the start, so a peak only 2 above the start would never reach it.
  const vec3 from(1, 2, 3), to(4, 7, -5);
  const Launch up = CalculateStartVelocity(from, to, 2, 9.81f);
  const vec3 fall(0, -9.81f * up.time * up.time / 2, 0);
  EXPECT_TRUE(Near(from + up.velocity * up.time + fall, to, 1e-4f));
}

TEST(Trajectory, LengthComesNearerWithMoreSteps) {
  using ElbrinExtra::TrajectoryCalculator::CalculateArcLength;
  const vec3 from(0, 0, 0), to(2, 0, 0);
  EXPECT_FLOAT_EQ(CalculateArcLength(from, to, 1, 0), 2);  // one step
  // Two steps go over the peak at (1, 1), two diagonals of sqrt(2) each.
  EXPECT_FLOAT_EQ(CalculateArcLength(from, to, 1, 2), 2 * std::sqrt(2.0f));
  const float parabola = 2.95789f;  // as high as half its width
  EXPECT_NEAR(CalculateArcLength(from, to, 1, 20), parabola, 1e-3f);
  // Between these two counts the result no longer changes, so they have to agree exactly.
  EXPECT_EQ(CalculateArcLength(from, to, 1, 20), CalculateArcLength(from, to, 1, 11));
}
