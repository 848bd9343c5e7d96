#include "engine/base/Random.h"
#include "tests/Near.h"
#include "utility/core/Barycentric.h"
#include "utility/core/Math2DUtils.h"

using namespace ElbrinExtra::Math2DUtils;
using ElbrinExtra::Barycentric;
using engine::Rect;
using glm::vec2;
using Points = std::vector<vec2>;

namespace {

const Points kSquare{{0, 0}, {0, 2}, {2, 2}, {2, 0}};  // clockwise

vec2 RandomPointInPlane(engine::Random& random) {
  const float x = random.Range(-10.0f, 10.0f);
  return {x, random.Range(-10.0f, 10.0f)};
}

float Cross(vec2 a, vec2 b) { return a.x * b.y - a.y * b.x; }

float Area(const Points& polygon) {
  float twice = 0;
  for (std::size_t i = 0; i < polygon.size(); ++i) {
    twice += Cross(polygon[i], polygon[(i + 1) % polygon.size()]);
  }
  return std::abs(twice / 2);
}

}  // namespace

TEST(PlanarDistance, OfAPointToRectanglesLinesAndSegments) {
  EXPECT_EQ(PointToRectSquared({5, 0}, {0, 0, 2, 2}), 9);
  EXPECT_EQ(PointToRectSquared({-3, 6}, {0, 0, 2, 2}), 25);
  EXPECT_EQ(PointToRectSquared({1, 1.5f}, {0, 0, 2, 2}), 0);
  EXPECT_EQ(ClosestPointOnLine({3, 5}, {1, 1}, {0, 2}), vec2(1, 5));
  EXPECT_EQ(ClosestPointOnLine({3, 5}, {1, 1}, {4, 0}), vec2(3, 1));
  EXPECT_EQ(ClosestPointOnLine({3, 5}, {1, 1}, {0, 0}), vec2(1, 1));
  EXPECT_EQ(PointToLineSquared({3, 5}, {1, 1}, {4, 0}), 16);
  EXPECT_EQ(ClosestPointOnSegment({1, 9}, {1, 1}, {1, 4}), vec2(1, 4));
  EXPECT_EQ(ClosestPointOnSegment({-1, 2}, {0, 0}, {4, 0}), vec2(0, 0));
  EXPECT_EQ(ClosestPointOnSegment({2, 5}, {1, 1}, {1, 1}), vec2(1, 1));
  EXPECT_EQ(PointToSegmentSquared({2, 3}, {0, 0}, {4, 0}), 9);
}

TEST(PlanarDistance, OfTwoSegments) {
  struct Case {
    vec2 s1a, s1b, s2a, s2b;
    float squared;
  };
  for (const Case& c : {Case{{0, 0}, {2, 2}, {0, 2}, {2, 0}, 0},  // crossing
                        Case{{0, 0}, {2, 0}, {1, 0}, {3, 0}, 0},  // one over the other
                        Case{{0, 0}, {1, 0}, {3, 0}, {4, 0}, 4},  // apart on one line
                        Case{{0, 0}, {4, 0}, {1, 3}, {9, 3}, 9},  // side by side
                        Case{{0, 0}, {4, 0}, {2, 1}, {2, 5}, 1},  // an end above the middle
                        Case{{1, 2}, {1, 2}, {0, 0}, {4, 0}, 4},  // a point
                        Case{{0, 0}, {4, 0}, {1, 2}, {1, 2}, 4}}) {
    EXPECT_EQ(SegmentToSegmentSquared(c.s1a, c.s1b, c.s2a, c.s2b), c.squared);
    EXPECT_EQ(SegmentToSegmentSquared(c.s2b, c.s2a, c.s1a, c.s1b), c.squared);
  }
}

TEST(PlanarCrossing, OfSegmentsAndLines) {
  const Crossing crossing = SegmentsIntersect({0, 0}, {2, 2}, {0, 2}, {2, 0});
  EXPECT_EQ(crossing.point, vec2(1, 1));
  EXPECT_FALSE(crossing.overlap);

  const Crossing apart = SegmentsIntersect({0, 0}, {1, 0}, {2, 0}, {3, 0});
  EXPECT_EQ(apart.point, std::nullopt);
  EXPECT_TRUE(apart.overlap);
  EXPECT_FALSE(SegmentsIntersect({0, 0}, {1, 0}, {0, 1}, {1, 1}).overlap);

  EXPECT_EQ(SegmentsIntersect({0, 0}, {1, 1}, {0, 9}, {9, 0}).point, std::nullopt);
  EXPECT_EQ(LineSegmentIntersect({0, 0}, {1, 1}, {0, 4}, {4, 0}).point, vec2(2, 2));
  EXPECT_EQ(LinesIntersect({3, 0}, {0, 1}, {0, 1}, {1, 1}).point, vec2(3, 4));
  EXPECT_EQ(LinesIntersect({0, 1}, {1, 1}, {3, 0}, {0, 1}).point, vec2(3, 4));
  EXPECT_EQ(SegmentPolyIntersect({-1, 1}, {3, 1}, kSquare), (Points{{0, 1}, {2, 1}}));
  EXPECT_EQ(SegmentPolyIntersect({1, -1}, {1, 3}, kSquare), (Points{{1, 0}, {1, 2}}));
}

TEST(PlanarCrossing, IsFoundOnLevelAndAlmostUprightSegments) {
  engine::Random random(7);
  for (int i = 0; i < 2000; ++i) {
    const vec2 middle = RandomPointInPlane(random), aside(random.Range(0.5f, 5.0f), random.Range(0.5f, 5.0f));
    const vec2 level(4, 0), upright(1e-6f, 4);
    ASSERT_TRUE(SegmentsIntersect(middle - aside, middle + aside, middle - level, middle + level).point);
    const auto found = SegmentsIntersect(middle - upright, middle + upright, middle - aside, middle + aside);
    ASSERT_TRUE(found.point);
    ASSERT_TRUE(Near(*found.point, middle, 1e-4f));
  }
}

TEST(PlanarCrossing, ParallelOnAGridIsMeasuredInWholeCells) {
  EXPECT_TRUE(AreParallel(glm::ivec2(2, 1), glm::ivec2(1, 0)));
  EXPECT_TRUE(AreParallel(glm::ivec2(0, 1), glm::ivec2(0, -3)));
  EXPECT_FALSE(AreParallel(glm::ivec2(0, 1), glm::ivec2(0, 0)));
  EXPECT_FALSE(AreParallel(glm::ivec2(1, 1), glm::ivec2(1, -1)));
  EXPECT_FALSE(AreParallel(glm::ivec2(-1, INT32_MIN), glm::ivec2(1, INT32_MIN)));
}

TEST(PointInShape, TriangleAndPolygonAgree) {
  engine::Random random(3);
  int inside = 0;
  for (int i = 0; i < 2000; ++i) {
    const Points corners{RandomPointInPlane(random), RandomPointInPlane(random), RandomPointInPlane(random)};
    const vec2 p = RandomPointInPlane(random);
    const bool in = IsPointInTriangle(p, corners[0], corners[1], corners[2]);
    ASSERT_EQ(in, IsPointInPoly(p, corners));
    ASSERT_EQ(in, IsPointInPoly(p, corners, true));
    ASSERT_EQ(in, Barycentric(corners[0], corners[1], corners[2], p).IsInside());
    inside += in;
  }
  EXPECT_GT(inside, 50);
}

TEST(PointInShape, OfFewerThanThreePoints) {
  EXPECT_FALSE(IsPointInPoly({0, 0}, Points{}));
  EXPECT_TRUE(IsPointInPoly({1, 2}, Points{{1, 2}}));
  EXPECT_TRUE(IsPointInPoly({1, 1}, Points{{0, 0}, {2, 2}}));
  EXPECT_FALSE(IsPointInPoly({3, 3}, Points{{0, 0}, {2, 2}}));
  EXPECT_TRUE(IsPointOnSegment({0, 0}, {0, 0}, {2, 2}));
  EXPECT_FALSE(IsPointOnSegment({1, 1.1f}, {0, 0}, {2, 2}));
  EXPECT_FALSE(IsPointOnSegment({1, 0}, {0, 0}, {2, 0}));  // not on level ones
}

TEST(PlanarBounds, HoldAllPoints) {
  EXPECT_EQ(GetVectorsRect({3, 1}, {-1, 5}, {0, 0}), (Rect{-1, 0, 4, 5}));
  EXPECT_EQ(GetVectorsRect(Points{{3, 1}, {1, 4}}), (Rect{1, 1, 2, 3}));
  EXPECT_EQ(GetVectorsRect(std::vector<glm::ivec2>{{3, 1}, {1, 4}, {2, 2}}), (Rect{1, 1, 2, 3}));
  EXPECT_EQ(GetVectorsRect(Points{}), Rect{});
  EXPECT_EQ(AverageVectors(Points{{1, 2}, {3, 6}}), vec2(2, 4));
  EXPECT_EQ(AverageVectors({}), vec2(0));
}

TEST(Polygon, KnowsItsTurnAndItsWayOut) {
  const Points reversed(kSquare.rbegin(), kSquare.rend());
  EXPECT_TRUE(IsPolyClockwise(kSquare));
  EXPECT_FALSE(IsPolyClockwise(reversed));
  EXPECT_FALSE(IsPolyClockwise(Points{{0, 0}, {1, 1}}));
  EXPECT_TRUE(Near(GetPolyOutwards(kSquare), {{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}));
  EXPECT_TRUE(Near(GetPolyOutwards(reversed), {{1, -1}, {1, 1}, {-1, 1}, {-1, -1}}));
}

TEST(Polygon, BandAlongALineKeepsItsWidth) {
  EXPECT_TRUE(Near(ExpandPolyline(Points{{0, 0}, {2, 0}}, 1), {{0, -1}, {2, -1}, {2, 1}, {0, 1}}));
  const Points bend{{0, 0}, {4, 0}, {4, 3}};
  const Points band = ExpandPolyline(bend, 0.5f);
  ASSERT_EQ(band.size(), 6u);
  EXPECT_NEAR(Area(band), 7, 1e-4f);
  EXPECT_EQ(ExpandPolyline(Points{{1, 1}}, 1), (Points{{1, 1}}));
}

TEST(Polygon, LosesTheLoopsOfItsEdges) {
  EXPECT_EQ(RemovePolygonIntersections(kSquare), kSquare);
  const Points three{{0, 0}, {1, 1}, {2, 0}};
  EXPECT_EQ(RemovePolygonIntersections(three), three);
  // The right side runs past the top and comes back over it.
  const Points looped{{0, 0}, {6, 0}, {4, 6}, {5, 6}, {3, 2}, {0, 4}};
  const Points clean = RemovePolygonIntersections(looped);
  EXPECT_LT(clean.size(), looped.size());
  for (std::size_t i = 0; i < clean.size(); ++i) {
    const auto at = [&clean, i](std::size_t step) { return clean[(i + step) % clean.size()]; };
    EXPECT_FALSE(SegmentsIntersect(at(0), at(1), at(2), at(3)).point);
  }
}

TEST(Polygon, AroundAMovedRectangleIsWhatItSweeps) {
  const Rect rect{1, 2, 3, 4};
  for (const vec2 off : {vec2(0, 0), vec2(5, 0), vec2(0, -5), vec2(-2, 0), vec2(2, 3), vec2(2, -3),
                         vec2(-2, 3), vec2(-2, -3)}) {
    const Points outline = RectOffsetIntoPolygon(rect, off);
    EXPECT_EQ(outline.size(), off.x != 0 && off.y != 0 ? 6u : 4u);
    EXPECT_FLOAT_EQ(Area(outline), 12 + std::abs(off.x) * 4 + std::abs(off.y) * 3);
    EXPECT_TRUE(IsPolyClockwise(outline));
  }
}

TEST(Barycentric, GivesThePointBackInEverySpace) {
  const Barycentric place(vec2(0, 0), vec2(1, 0), vec2(0, 1), vec2(0.25f, 0.25f));
  EXPECT_EQ(place.BaryVec(), glm::vec3(0.5f, 0.25f, 0.25f));
  EXPECT_TRUE(place.IsInside());
  EXPECT_FALSE(Barycentric(vec2(0, 0), vec2(1, 0), vec2(0, 1), vec2(1, 1)).IsInside());
  EXPECT_FALSE(Barycentric(vec2(0, 0), vec2(1, 0), vec2(2, 0), vec2(1, 0)).IsInside());  // no area

  const glm::vec3 a(1, 0, 0), b(0, 2, 1), c(3, 1, 5), p = 0.2f * a + 0.3f * b + 0.5f * c;
  EXPECT_TRUE(Near(Barycentric(a, b, c, p).Interpolate(a, b, c), p));
  const engine::Color red{1, 0, 0, 1}, green{0, 1, 0, 0}, blue{0, 0, 1, 0.5f};
  const engine::Color mixed = Barycentric(0.5f, 0.25f, 0.25f).Interpolate(red, green, blue);
  EXPECT_EQ(mixed, (engine::Color{0.5f, 0.25f, 0.25f, 0.625f}));
  EXPECT_TRUE(Near(Barycentric(red, green, blue, mixed).BaryVec(), {0.5f, 0.25f, 0.25f}));
}
