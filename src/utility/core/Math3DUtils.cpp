/*
 * Answers questions about lines, segments, curves, triangles and point sets in space, with free
 * functions that keep no state. The two questions about a pair of segments go through TwoSegments,
 * which works out the shared dot products once; its callers turn the results back to float. For a
 * point and a segment, the projection on the endless line comes first, and its factor is clamped
 * when it lies outside 0 to 1. Bounds of points come from one pass for the extremes, which also
 * encloses the transformed corners of a box.
 */
#include "utility/core/Math3DUtils.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <utility>
#include <vector>

#include "engine/base/Vectors.h"
#include "utility/core/Math2DUtils.h"
#include "utility/core/MathExtensions.h"

namespace ElbrinExtra::Math3DUtils {
namespace {

/// How two segments lie to each other. In double precision, since the rounding errors of parallel segments
/// would pass for an angle between them.
struct TwoSegments {
  TwoSegments(glm::dvec3 s1a, glm::dvec3 s1b, glm::dvec3 s2a, glm::dvec3 s2b)
      : u(s1b - s1a), v(s2b - s2a), between(s1a - s2a) {}

  // `between` leads from the start of the second segment to that of the first; the signs in the
  // formulas for r1 and r2 rest on this. These three must be declared before the products, which
  // are initialised from them.
  glm::dvec3 u, v, between;
  double uu = glm::dot(u, u), uv = glm::dot(u, v), vv = glm::dot(v, v);
  double alongU = glm::dot(u, between), alongV = glm::dot(v, between);
  // Equals uu * vv * sin² of the angle, so the limit below takes angles up to about a millionth of
  // a radian as parallel.
  double spread = uu * vv - uv * uv;
  bool parallel = spread <= 1e-12 * uu * vv;  // or one has no length
};

template <class V> std::pair<V, V> Extremes(std::span<const V> points) {
  if (points.empty()) return {V(0), V(0)};
  // Starts from a real point, so that the origin does not slip into the range.
  V low = points[0], high = points[0];
  for (const V& point : points) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  return {low, high};
}

}  // namespace

// Capping the angle at 90 degrees brings the cosine down to about zero for backward vectors, where
// it would otherwise turn negative.
glm::vec3 ProjectForward(glm::vec3 baseVec, glm::vec3 projectOn) {
  const float angle = std::min(90.0f, engine::Angle(baseVec, projectOn));
  return engine::Normalized(projectOn) * (glm::length(baseVec) * std::cos(glm::radians(angle)));
}

// Dividing by the squared length lets `lineDir` have any length above zero.
glm::vec3 ProjectPointOnLine(glm::vec3 point, glm::vec3 linePoint, glm::vec3 lineDir) {
  const float square = glm::dot(lineDir, lineDir);
  return square > 0 ? linePoint + lineDir * (glm::dot(point - linePoint, lineDir) / square) : linePoint;
}

glm::vec3 PointToLine(glm::vec3 point, glm::vec3 linePoint, glm::vec3 lineDir) {
  return ProjectPointOnLine(point, linePoint, lineDir) - point;
}

std::optional<glm::vec3> SegmentsApproxIntersect(glm::vec3 pa1, glm::vec3 pa2, glm::vec3 pb1, glm::vec3 pb2) {
  const TwoSegments both(pa1, pa2, pb1, pb2);
  if (both.parallel) return std::nullopt;
  // Solved so that the path between the lines is perpendicular to both. For (0,0,0)-(2,0,0) and
  // (1,1,-1)-(1,1,1) both places are 0.5, and the result is (1, 0.5, 0).
  const double r1 = (both.uv * both.alongV - both.vv * both.alongU) / both.spread;
  const double r2 = (both.uu * both.alongV - both.uv * both.alongU) / both.spread;
  if (r1 < 0 || r1 > 1 || r2 < 0 || r2 > 1) return std::nullopt;
  return glm::vec3((glm::dvec3(pa1) + r1 * both.u + glm::dvec3(pb1) + r2 * both.v) / 2.0);
}

ShortestPath SegmentsShortestPath(glm::vec3 s1a, glm::vec3 s1b, glm::vec3 s2a, glm::vec3 s2b) {
  const TwoSegments both(s1a, s1b, s2a, s2b);
  // The nearest point on the first segment, then the one on the second that is nearest to it. When that one
  // would lie beyond an end, the end it is, and the first point follows.
  double r1 = 0;
  // Parallel segments keep r1 = 0 as a first guess, which the correction below moves if needed.
  if (!both.parallel) {
    r1 = glm::clamp((both.uv * both.alongV - both.vv * both.alongU) / both.spread, 0.0, 1.0);
  }
  double r2 = both.vv > 0 ? (both.uv * r1 + both.alongV) / both.vv : 0;
  // Example: (0,0,0)-(1,0,0) and (3,0,0)-(5,0,0) give r2 = -1.5, clamped to 0; then r1 = 3,
  // clamped to 1, and the squared distance is 4. A second segment without length also comes here,
  // since r1 has not been fitted to it yet.
  if (r2 < 0 || r2 > 1 || both.vv == 0) {
    r2 = glm::clamp(r2, 0.0, 1.0);
    r1 = both.uu > 0 ? glm::clamp((both.uv * r2 - both.alongU) / both.uu, 0.0, 1.0) : 0;
  }
  const glm::dvec3 path = both.between + r1 * both.u - r2 * both.v;
  return {static_cast<float>(glm::dot(path, path)), static_cast<float>(r1), static_cast<float>(r2)};
}

// `along` is a distance and the factor a share of the length: 6 along a segment of length 4 gives
// 1.5, which ClosestPointOnSegment cuts to 1.
PointOnLine ProjectPointOnSegment(glm::vec3 point, glm::vec3 sA, glm::vec3 sB) {
  const glm::vec3 direction = engine::Normalized(sB - sA);
  const float length = glm::length(sB - sA), along = glm::dot(point - sA, direction);
  return {sA + direction * along, length > 0 ? along / length : 0};
}

PointOnLine ClosestPointOnSegment(glm::vec3 point, glm::vec3 sA, glm::vec3 sB) {
  const PointOnLine projected = ProjectPointOnSegment(point, sA, sB);
  if (projected.IsOnSegment()) return projected;
  const float factor = glm::clamp(projected.factor, 0.0f, 1.0f);
  return {sA + (sB - sA) * factor, factor};
}

// At t = 0 the sum is p1, at t = 1 it is p2; p0 and p3 shape the slopes, which is (p2 - p0) / 2 at
// p1. `t` is not clamped.
glm::vec3 GetCatmullRomPosition(float t, glm::vec3 p0, glm::vec3 p1, glm::vec3 p2, glm::vec3 p3) {
  const glm::vec3 linear = p2 - p0;
  const glm::vec3 square = 2.0f * p0 - 5.0f * p1 + 4.0f * p2 - p3;
  const glm::vec3 cubic = -p0 + 3.0f * p1 - 3.0f * p2 + p3;
  return 0.5f * (2.0f * p1 + linear * t + square * (t * t) + cubic * (t * t * t));
}

bool IsPointInTriangle(glm::vec3 p, glm::vec3 t1, glm::vec3 t2, glm::vec3 t3) {
  const auto flat = [](glm::vec3 v) { return glm::vec2(v.x, v.z); };
  return Math2DUtils::IsPointInTriangle(flat(p), flat(t1), flat(t2), flat(t3));
}

glm::vec3 RandomPointInTriangle(glm::vec3 a, glm::vec3 b, glm::vec3 c, engine::Random& random) {
  float r1 = random.Value();
  float r2 = random.Value();
  // Mirroring keeps the spread even without drawing again: 0.7 and 0.6 become 0.3 and 0.4.
  if (r1 + r2 > 1) {  // in the other half of the parallelogram: no longer in the triangle
    r1 = 1 - r1;
    r2 = 1 - r2;
  }
  return a + r1 * (b - a) + r2 * (c - a);
}

engine::Bounds GetBounds(std::span<const glm::vec3> vs) {
  const auto [low, high] = Extremes(vs);
  return engine::Bounds::Between(low, high);
}

// The size is the difference of the extremes, not a count of cells: x from 1 to 4 gives 3.
engine::BoundsInt GetBounds(std::span<const glm::ivec3> vs) {
  const auto [low, high] = Extremes(vs);
  return {low, high - low};
}

engine::Bounds UnionBounds(std::span<const engine::Bounds> bounds) {
  // Must come before `bounds[0]` and `subspan(1)`, which need an element.
  if (bounds.empty()) return {};
  engine::Bounds all = bounds[0];
  for (const engine::Bounds& one : bounds.subspan(1)) all.Include(one);
  return all;
}

engine::Bounds ApproxTransformBounds(const engine::Bounds& bounds, const glm::mat4& from,
                                     const glm::mat4& to) {
  const glm::mat4 conversion = to * from;
  std::vector<glm::vec3> corners;
  for (const glm::vec3 corner : MathExtensions::GetCorners(bounds)) {
    const glm::vec4 converted = conversion * glm::vec4(corner, 1);
    // Matrices with perspective change w; for others it stays 1 and the division does nothing.
    corners.push_back(glm::vec3(converted) / converted.w);
  }
  return GetBounds(corners);
}

glm::vec3 AverageVectors(std::span<const glm::vec3> vs) {
  glm::vec3 sum(0);
  for (const glm::vec3 v : vs) sum += v;
  return vs.empty() ? sum : sum / static_cast<float>(vs.size());
}

}  // namespace ElbrinExtra::Math3DUtils
