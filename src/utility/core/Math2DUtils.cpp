#include "utility/core/Math2DUtils.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/base/Vectors.h"

namespace ElbrinExtra::Math2DUtils {
namespace {

float LengthSquared(glm::vec2 v) { return glm::dot(v, v); }
glm::vec2 Perpendicular(glm::vec2 v) { return {-v.y, v.x}; }

template <class V> engine::Rect RectAround(std::span<const V> points) {
  if (points.empty()) return {};
  V low = points[0], high = points[0];
  for (const V& point : points) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  const glm::vec2 corner(low), size = glm::vec2(high) - corner;
  return {corner.x, corner.y, size.x, size.y};
}

std::vector<glm::vec2> Copy(std::span<const glm::vec2> points) { return {points.begin(), points.end()}; }

}  // namespace

float PointToRectSquared(glm::vec2 point, const engine::Rect& r) {
  const glm::vec2 nearest = glm::clamp(point, r.Position(), r.Position() + r.Size());
  return LengthSquared(point - nearest);
}

glm::vec2 ClosestPointOnLine(glm::vec2 p, glm::vec2 lp, glm::vec2 ld) {
  if (ld == glm::vec2(0)) return lp;
  return lp + ld * (glm::dot(p - lp, ld) / glm::dot(ld, ld));
}

float PointToLineSquared(glm::vec2 point, glm::vec2 lp, glm::vec2 ld) {
  return LengthSquared(ClosestPointOnLine(point, lp, ld) - point);
}

glm::vec2 ClosestPointOnSegment(glm::vec2 p, glm::vec2 sa, glm::vec2 sb) {
  if (engine::Same(sa, sb)) return sa;
  const glm::vec2 along = sb - sa, closest = ClosestPointOnLine(p, sa, along);
  const float t = along.x != 0 ? (closest - sa).x / along.x : (closest - sa).y / along.y;
  return t >= 1 ? sb : t <= 0 ? sa : closest;
}

float PointToSegmentSquared(glm::vec2 point, glm::vec2 sa, glm::vec2 sb) {
  return LengthSquared(ClosestPointOnSegment(point, sa, sb) - point);
}

float SegmentToSegmentSquared(glm::vec2 s1a, glm::vec2 s1b, glm::vec2 s2a, glm::vec2 s2b) {
  // Two on the same endless line may still lie apart, so an overlap of their lines isn't enough.
  if (SegmentsIntersect(s1a, s1b, s2a, s2b).point) return 0;
  return std::min({PointToSegmentSquared(s1a, s2a, s2b), PointToSegmentSquared(s1b, s2a, s2b),
                   PointToSegmentSquared(s2a, s1a, s1b), PointToSegmentSquared(s2b, s1a, s1b)});
}

Crossing LinesIntersect(glm::vec2 p1, glm::vec2 d1, glm::vec2 p2, glm::vec2 d2) {
  if (AreParallel(d1, d2)) {
    const glm::vec2 between = p2 - p1;
    return {std::nullopt, engine::Same(between, glm::vec2(0)) || AreParallel(d1, between)};
  }
  if (d2.x == 0) return {glm::vec2(p2.x, p1.y + d1.y * (p2.x - p1.x) / d1.x)};
  if (d1.x == 0) return {glm::vec2(p1.x, p2.y + d2.y * (p1.x - p2.x) / d2.x)};
  // In double precision, since almost upright lines have huge slopes.
  const double m1 = double{d1.y} / d1.x, m2 = double{d2.y} / d2.x;
  const double b1 = p1.y - p1.x * m1, b2 = p2.y - p2.x * m2;
  const double x = (b1 - b2) / (m2 - m1);
  // On a level line the point has its exact height, or it would miss level segments by a rounding error.
  return {glm::vec2(x, m2 == 0 ? b2 : b1 + m1 * x)};
}

Crossing SegmentsIntersect(glm::vec2 s1a, glm::vec2 s1b, glm::vec2 s2a, glm::vec2 s2b) {
  Crossing crossing = LineSegmentIntersect(s1a, s1b - s1a, s2a, s2b);
  if (crossing.point && !IsPointInSegmentRect(*crossing.point, s1a, s1b)) crossing.point.reset();
  return crossing;
}

Crossing LineSegmentIntersect(glm::vec2 p, glm::vec2 d, glm::vec2 sa, glm::vec2 sb) {
  Crossing crossing = LinesIntersect(p, d, sa, sb - sa);
  if (crossing.point && !IsPointInSegmentRect(*crossing.point, sa, sb)) crossing.point.reset();
  return crossing;
}

std::vector<glm::vec2> SegmentPolyIntersect(glm::vec2 sa, glm::vec2 sb, std::span<const glm::vec2> poly) {
  std::vector<glm::vec2> points;
  if (poly.size() < 2) return points;
  glm::vec2 previous = poly.back();
  for (const glm::vec2 corner : poly) {
    if (const Crossing crossing = SegmentsIntersect(sa, sb, corner, previous); crossing.point) {
      points.push_back(*crossing.point);
    }
    previous = corner;
  }
  return points;
}

bool IsPointInSegmentRect(glm::vec2 p, glm::vec2 sa, glm::vec2 sb) {
  const glm::vec2 low = glm::min(sa, sb), high = glm::max(sa, sb);
  return low.x <= p.x && p.x <= high.x && low.y <= p.y && p.y <= high.y;
}

bool AreParallel(glm::vec2 d1, glm::vec2 d2) {
  if (d1.x == 0 && d2.x == 0) return true;
  return d1.x * d2.x != 0 && d1.y / d1.x == d2.y / d2.x;
}

bool AreParallel(glm::ivec2 v1, glm::ivec2 v2) {
  if (v1.x != 0) return std::int64_t{v1.y} * v2.x / v1.x == v2.y;
  return v2.x == 0 && (v1.y == v2.y || (v1.y != 0 && v2.y != 0));
}

bool IsPointInTriangle(glm::vec2 pt, glm::vec2 v1, glm::vec2 v2, glm::vec2 v3) {
  const auto isRight = [](glm::vec2 a, glm::vec2 b, glm::vec2 c) {
    return (a.x - c.x) * (b.y - c.y) - (b.x - c.x) * (a.y - c.y) < 0;
  };
  const bool side = isRight(pt, v2, v3);
  return isRight(pt, v1, v2) == side && isRight(pt, v3, v1) == side;
}

bool IsPointInPoly(glm::vec2 p, std::span<const glm::vec2> poly, bool preBoundsCheck) {
  if (poly.empty()) return false;
  if (poly.size() == 1) return engine::Same(p, poly[0]);
  if (poly.size() == 2) return IsPointOnSegment(p, poly[0], poly[1]);
  if (preBoundsCheck && !GetVectorsRect(poly).Contains(p)) return false;
  // Inside is where a ray to the right crosses an odd number of edges.
  bool inside = false;
  glm::vec2 a = poly.back();
  for (const glm::vec2 b : poly) {
    if ((p.y < a.y) != (p.y < b.y) && p.x < b.x + (p.y - b.y) * (a.x - b.x) / (a.y - b.y)) inside = !inside;
    a = b;
  }
  return inside;
}

bool IsPointOnSegment(glm::vec2 p, glm::vec2 sa, glm::vec2 sb) {
  if (engine::Same(sa, sb)) return engine::Same(p, sa);
  if (sa.x == sb.x || sa.y == sb.y) return false;
  const glm::vec2 t = (p - sa) / (sb - sa);
  return t.x >= 0 && t.x <= 1 && t.y >= 0 && t.y <= 1 && std::abs(t.x - t.y) <= 1e-6f * std::max(t.x, t.y);
}

engine::Rect GetVectorsRect(glm::vec2 v1, glm::vec2 v2, glm::vec2 v3) {
  return GetVectorsRect(std::array{v1, v2, v3});
}
engine::Rect GetVectorsRect(std::span<const glm::vec2> vs) { return RectAround(vs); }
engine::Rect GetVectorsRect(std::span<const glm::ivec2> vecs) { return RectAround(vecs); }

glm::vec2 AverageVectors(std::span<const glm::vec2> vs) {
  glm::vec2 sum(0);
  for (const glm::vec2 v : vs) sum += v;
  return vs.empty() ? sum : sum / static_cast<float>(vs.size());
}

bool IsPolyClockwise(std::span<const glm::vec2> vs) {
  if (vs.size() < 3) return false;
  float area = 0;
  glm::vec2 a = vs.back();
  for (const glm::vec2 b : vs) {
    area += (b.x - a.x) * (a.y + b.y);
    a = b;
  }
  return area >= 0;
}

std::vector<glm::vec2> GetPolyOutwards(std::span<const glm::vec2> vs) {
  const float side = IsPolyClockwise(vs) ? 1 : -1;
  const std::size_t count = vs.size();
  std::vector<glm::vec2> outwards;
  for (std::size_t i = 0; i < count; ++i) {
    const glm::vec2 leaving = engine::Normalized(vs[(i + 1) % count] - vs[i]);
    const glm::vec2 arriving = engine::Normalized(vs[i] - vs[(i + count - 1) % count]);
    const float sharpness = std::sin(glm::radians((180 - engine::Angle(leaving, arriving)) / 2));
    const glm::vec2 out = engine::Normalized(Perpendicular(leaving + arriving));
    outwards.push_back(out * (sharpness == 0 ? side : side / sharpness));
  }
  return outwards;
}

std::vector<glm::vec2> ExpandPolyline(std::span<const glm::vec2> vs, float thicknessHalf) {
  const std::size_t count = vs.size();
  if (count < 2) return Copy(vs);
  std::vector<glm::vec2> outs = GetPolyOutwards(vs);
  // The ends are not corners: they go straight out, to the side of the corner beside them.
  outs[0] = engine::Normalized(Perpendicular(vs[0] - vs[1]));
  outs[count - 1] = engine::Normalized(Perpendicular(vs[count - 2] - vs[count - 1]));
  if (glm::dot(outs[0], outs[1]) < 0) outs[0] = -outs[0];
  if (glm::dot(outs[count - 1], outs[count - 2]) < 0) outs[count - 1] = -outs[count - 1];

  std::vector<glm::vec2> band;
  for (std::size_t i = 0; i < count; ++i) band.push_back(vs[i] + outs[i] * thicknessHalf);
  for (std::size_t i = count; i-- > 0;) band.push_back(vs[i] - outs[i] * thicknessHalf);
  return band;
}

std::vector<glm::vec2> RemovePolygonIntersections(std::span<const glm::vec2> poly) {
  std::vector<glm::vec2> list = Copy(poly);
  if (poly.size() < 4) return list;
  for (;;) {
    const std::size_t count = list.size();
    std::vector<bool> drop(count);
    for (std::size_t i = 0; i < count; ++i) {
      const std::size_t next = (i + 1) % count;
      const Crossing crossing =
          SegmentsIntersect(list[i], list[(i + count - 1) % count], list[next], list[(i + 2) % count]);
      if (!crossing.point) continue;
      if (engine::Same(*crossing.point, list[i])) {
        drop[i] = true;
      } else if (!engine::Same(*crossing.point, list[next])) {
        list[i] = *crossing.point;
        drop[next] = true;
      }
    }
    std::vector<glm::vec2> kept;
    for (std::size_t i = 0; i < count; ++i) {
      if (!drop[i]) kept.push_back(list[i]);
    }
    if (kept.size() == count) return list;
    list = std::move(kept);
  }
}

std::vector<glm::vec2> RectOffsetIntoPolygon(const engine::Rect& rect, glm::vec2 off) {
  const glm::vec2 low = rect.Position(), high = low + rect.Size();
  if (off.x < 0) return RectOffsetIntoPolygon({low.x + off.x, low.y + off.y, rect.width, rect.height}, -off);
  if (off.x == 0 || off.y == 0) {
    const glm::vec2 first = glm::min(low, low + off), last = glm::max(high, high + off);
    return {first, {first.x, last.y}, last, {last.x, first.y}};
  }
  const glm::vec2 topLeft(low.x, high.y), bottomRight(high.x, low.y);
  if (off.y > 0) return {low, topLeft, topLeft + off, high + off, bottomRight + off, bottomRight};
  return {low, topLeft, high, high + off, bottomRight + off, low + off};
}

}  // namespace ElbrinExtra::Math2DUtils
