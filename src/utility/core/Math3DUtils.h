#pragma once
#include <glm/geometric.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <iterator>
#include <limits>
#include <optional>
#include <span>
#include <type_traits>

#include "engine/base/Bounds.h"
#include "engine/base/Random.h"

// Geometry in space. A line is a point and a direction, a segment its two ends.

namespace ElbrinExtra::Math3DUtils {

// ---- lines and segments

/// The part of `baseVec` that goes along `projectOn`; none when it goes backward.
glm::vec3 ProjectForward(glm::vec3 baseVec, glm::vec3 projectOn);
/// `linePoint` itself when the direction has no length.
glm::vec3 ProjectPointOnLine(glm::vec3 point, glm::vec3 linePoint, glm::vec3 lineDir);
/// The way from the point to the line.
glm::vec3 PointToLine(glm::vec3 point, glm::vec3 linePoint, glm::vec3 lineDir);

/// Where the middle between the nearest points of the two lines is, if both points lie on their segments. How
/// far they are apart does not matter. Parallel segments never cross.
std::optional<glm::vec3> SegmentsApproxIntersect(glm::vec3 pa1, glm::vec3 pa2, glm::vec3 pb1, glm::vec3 pb2);

struct ShortestPath {
  float distanceSquared;
  float r1, r2;  // where it touches each segment: 0 at its start, 1 at its end
};
ShortestPath SegmentsShortestPath(glm::vec3 s1a, glm::vec3 s1b, glm::vec3 s2a, glm::vec3 s2b);

/// A segment without length counts as its start point, with the factor 0.
struct PointOnLine {
  glm::vec3 position;
  float factor;  // 0 at the start of the segment, 1 at its end
  bool IsOnSegment() const { return factor >= 0 && factor <= 1; }
};
/// On the endless line through both points.
PointOnLine ProjectPointOnSegment(glm::vec3 point, glm::vec3 sA, glm::vec3 sB);
PointOnLine ClosestPointOnSegment(glm::vec3 point, glm::vec3 sA, glm::vec3 sB);

template <class Segment> struct NearestPosition {
  glm::vec3 position;
  Segment segment;
  float factor;
};
/// The nearest position on the segments of many objects; of equally near ones the last. `segmentFunc` gives
/// the segments of an object as pairs, `posFunc` the position of either end. Nothing without segments.
template <class Objects, class SegmentFunc, class PosFunc>
auto GetNearestPositionOnSegments(glm::vec3 from, const Objects& objects, const SegmentFunc& segmentFunc,
                                  const PosFunc& posFunc) {
  using Segment = std::decay_t<decltype(*std::begin(segmentFunc(*std::begin(objects))))>;
  std::optional<NearestPosition<Segment>> nearest;
  float best = std::numeric_limits<float>::infinity();
  for (const auto& object : objects) {
    for (const Segment& segment : segmentFunc(object)) {
      const PointOnLine found = ClosestPointOnSegment(from, posFunc(segment.first), posFunc(segment.second));
      const glm::vec3 way = from - found.position;
      const float distance = glm::dot(way, way);
      if (!(distance <= best)) continue;
      best = distance;
      nearest = {found.position, segment, found.factor};
    }
  }
  return nearest;
}

/// Between p1 (t = 0) and p2 (t = 1) on a smooth line through all four points.
glm::vec3 GetCatmullRomPosition(float t, glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3);

// ---- triangles

/// Seen from above: heights do not matter.
bool IsPointInTriangle(glm::vec3 p, glm::vec3 t1, glm::vec3 t2, glm::vec3 t3);
glm::vec3 RandomPointInTriangle(glm::vec3 a, glm::vec3 b, glm::vec3 c,
                                engine::Random& random = engine::Random::Shared());

// ---- many points. Of none, all is zero.

engine::Bounds GetBounds(std::span<const glm::vec3> vs);
engine::BoundsInt GetBounds(std::span<const glm::ivec3> vs);
engine::Bounds UnionBounds(std::span<const engine::Bounds> bounds);
/// What encloses the bounds after both matrices, `from` first.
engine::Bounds ApproxTransformBounds(const engine::Bounds& bounds, const glm::mat4& from,
                                     const glm::mat4& to);
glm::vec3 AverageVectors(std::span<const glm::vec3> vs);

}  // namespace ElbrinExtra::Math3DUtils
