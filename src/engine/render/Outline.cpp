/*
 * Shapes flat outlines and cuts them into triangles. Counterclockwise gives the direction that
 * Inset and Triangulate count on, while RoundCorners and SmoothLine return denser lists of points.
 * Triangulate first joins the holes to the outline by bridges, which leaves one ring with some
 * corners in it twice, and then cuts off ears until nothing is left. Its rings hold places in a
 * list of points, so the triangles can be traced back to the caller's corners.
 */
#include "engine/render/Outline.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <numeric>

namespace engine {
namespace {

using glm::vec2;

/// Above 0 when c lies to the left of the way from a to b.
float Side(vec2 a, vec2 b, vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

/// Twice the area, above 0 for a counter-clockwise outline.
float Area(const std::vector<vec2>& outline) {
  // The unit square (0, 0), (1, 0), (1, 1), (0, 1) adds up 0 + 1 + 1 + 0 = 2, and -2 the other way
  // round.
  float area = 0;
  for (std::size_t i = 0; i < outline.size(); ++i) {
    const vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
    area += a.x * b.y - b.x * a.y;
  }
  return area;
}

}  // namespace

std::vector<vec2> Counterclockwise(std::vector<vec2> outline) {
  if (Area(outline) < 0) std::reverse(outline.begin(), outline.end());
  return outline;
}

std::vector<vec2> RoundCorners(const std::vector<vec2>& outline, float radius) {
  if (radius <= 0) return outline;
  constexpr int steps = 5;
  std::vector<vec2> round;
  const std::size_t count = outline.size();
  for (std::size_t i = 0; i < count; ++i) {
    const vec2 before = outline[(i + count - 1) % count], corner = outline[i],
               after = outline[(i + 1) % count];
    // No curve takes more than half of an edge, so the curves of neighbouring corners can meet but
    // not overlap: on an edge of length 4, a radius of 3 becomes 2. Neighbouring points must
    // differ, or there is no direction to normalize.
    const float reach = std::min({radius, glm::length(before - corner) / 2, glm::length(after - corner) / 2});
    const vec2 start = corner + glm::normalize(before - corner) * reach;
    const vec2 end = corner + glm::normalize(after - corner) * reach;
    for (int k = 0; k <= steps; ++k) {
      const float t = static_cast<float>(k) / steps, s = 1 - t;
      // A quadratic curve from start to end that is pulled towards the corner. Each corner becomes
      // six points, so a square becomes 24.
      round.push_back(s * s * start + 2 * t * s * corner + t * t * end);
    }
  }
  return round;
}

std::vector<vec2> Inset(const std::vector<vec2>& outline, float distance) {
  std::vector<vec2> inner;
  const std::size_t count = outline.size();
  for (std::size_t i = 0; i < count; ++i) {
    const vec2 in = glm::normalize(outline[i] - outline[(i + count - 1) % count]);
    const vec2 out = glm::normalize(outline[(i + 1) % count] - outline[i]);
    // Both normals point to the left of their edges, which is inwards for a counter-clockwise
    // outline; a clockwise one would grow instead.
    const vec2 across(-in.y, in.x), both = across + vec2(-out.y, out.x);
    // The division puts the point at the full distance from both edges. At the corner (1, 0) of
    // the unit square, both is (-1, 1) and the dot product 1, so a distance of 0.1 gives (0.9,
    // 0.1). The floor of 0.3 keeps very sharp corners from shooting far away.
    inner.push_back(outline[i] + both * (distance / std::max(0.3f, glm::dot(both, across))));
  }
  return inner;
}

std::vector<vec2> SmoothLine(const std::vector<vec2>& points) {
  constexpr int steps = 8;
  std::vector<vec2> line;
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    // At the ends the missing neighbour is replaced by the end point itself.
    const vec2 a = points[i ? i - 1 : 0], b = points[i], c = points[i + 1];
    const vec2 d = points[std::min(i + 2, points.size() - 1)];
    for (int k = 0; k < steps; ++k) {
      const float t = static_cast<float>(k) / steps;
      // A Catmull-Rom curve: it is at b for t = 0 and reaches c at t = 1, so the line passes
      // through all given points.
      line.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                             (3.0f * b - a - 3.0f * c + d) * t * t * t));
    }
  }
  // The steps stop short of t = 1, so the last point is still missing. Three points give 2 * 8 + 1
  // = 17.
  if (!points.empty()) line.push_back(points.back());
  return line;
}

// ---- triangles

namespace {

/// An outline that may touch itself, as places in a list of points.
using Ring = std::vector<std::size_t>;

bool Cross(vec2 a, vec2 b, vec2 c, vec2 d) {
  // Only a true crossing counts. Ways that merely touch or share an end give 0, which bridges
  // need, since they start and end on corners of the rings.
  return Side(a, b, c) * Side(a, b, d) < 0 && Side(c, d, a) * Side(c, d, b) < 0;
}

bool IsCrossed(const std::vector<vec2>& points, const Ring& ring, vec2 a, vec2 b) {
  for (std::size_t i = 0; i < ring.size(); ++i) {
    if (Cross(a, b, points[ring[i]], points[ring[(i + 1) % ring.size()]])) return true;
  }
  return false;
}

/// Whether the way from a corner of a counter-clockwise ring to that point begins inside it.
bool GoesInside(const std::vector<vec2>& points, const Ring& ring, std::size_t corner, vec2 to) {
  const std::size_t n = ring.size();
  const vec2 before = points[ring[(corner + n - 1) % n]], at = points[ring[corner]],
             after = points[ring[(corner + 1) % n]];
  // At a convex corner the inside is where both edges have it on their left; at a reflex one,
  // either edge is enough. A corner that stands in the ring twice is thus judged by the edges of
  // each place.
  const bool isLeftOfBoth = Side(before, at, to) > 0 && Side(at, after, to) > 0;
  const bool isLeftOfOne = Side(before, at, to) > 0 || Side(at, after, to) > 0;
  return Side(before, at, after) > 0 ? isLeftOfBoth : isLeftOfOne;
}

/// The shortest way that is free, from a hole to the ring around all of them.
struct Bridge {
  std::size_t hole = 0, from = 0, to = 0;  // places in the hole and in the ring
  float length = INFINITY;
};

Bridge FindBridge(const std::vector<vec2>& points, const Ring& ring, const std::vector<Ring>& holes) {
  Bridge best;
  for (std::size_t hole = 0; hole < holes.size(); ++hole) {
    for (std::size_t from = 0; from < holes[hole].size(); ++from) {
      for (std::size_t to = 0; to < ring.size(); ++to) {
        const vec2 a = points[holes[hole][from]], b = points[ring[to]];
        const float length = glm::distance(a, b);
        // The length is compared first, which spares the costly tests for ways that could not win.
        // The hole's own edges are tested as well.
        const bool isFree = length < best.length && GoesInside(points, ring, to, a) &&
                            !IsCrossed(points, ring, a, b) &&
                            std::none_of(holes.begin(), holes.end(),
                                         [&](const Ring& other) { return IsCrossed(points, other, a, b); });
        if (isFree) best = {hole, from, to, length};
      }
    }
  }
  return best;
}

/// Opens the ring towards each hole and walks around that, so that one outline is left.
void JoinHoles(const std::vector<vec2>& points, Ring& ring, std::vector<Ring> holes) {
  while (!holes.empty()) {
    const Bridge bridge = FindBridge(points, ring, holes);
    if (bridge.length == INFINITY) return;  // those that are left lie outside
    Ring& hole = holes[bridge.hole];
    // The hole now starts at its end of the bridge. With ring 0 1 2 3, hole 4 5 6 7 and a bridge
    // from 4 to 1, the result is 0 1 4 5 6 7 4 1 2 3: there and back along the same way.
    std::rotate(hole.begin(), hole.begin() + static_cast<std::ptrdiff_t>(bridge.from), hole.end());
    Ring detour = hole;
    detour.push_back(hole.front());
    detour.push_back(ring[bridge.to]);
    ring.insert(ring.begin() + static_cast<std::ptrdiff_t>(bridge.to) + 1, detour.begin(), detour.end());
    holes.erase(holes.begin() + static_cast<std::ptrdiff_t>(bridge.hole));
  }
}

}  // namespace

std::vector<std::array<std::size_t, 3>> Triangulate(const std::vector<vec2>& outline,
                                                    const std::vector<std::vector<vec2>>& holes) {
  // The outline is not turned here and must come counter-clockwise, as an ear needs a left turn.
  std::vector<vec2> points = outline;
  Ring left(outline.size());
  std::iota(left.begin(), left.end(), 0);
  std::vector<Ring> rings;
  for (const std::vector<vec2>& hole : holes) {
    Ring& ring = rings.emplace_back(hole.size());
    // Places run on through the holes: after an outline of 4 points, the first hole starts at 4.
    // Only the ring is reversed below, never the points, so these numbers stay those of the
    // caller's order.
    std::iota(ring.begin(), ring.end(), points.size());
    if (Area(hole) > 0) std::reverse(ring.begin(), ring.end());  // clockwise, for one that goes around it
    points.insert(points.end(), hole.begin(), hole.end());
  }
  JoinHoles(points, left, std::move(rings));

  std::vector<std::array<std::size_t, 3>> triangles;
  // Cuts off one corner after another that nothing reaches into.
  for (std::size_t i = 0, tries = 0; left.size() > 2 && tries < left.size(); ++i, ++tries) {
    const std::size_t n = left.size(), a = left[(i + n - 1) % n], b = left[i % n], c = left[(i + 1) % n];
    const vec2 p = points[a], q = points[b], r = points[c];
    const bool ear =
        Side(p, q, r) > 0 && std::none_of(left.begin(), left.end(), [&](std::size_t other) {
          const vec2 o = points[other];
          // Corners are compared by position, not by number, because the ends of a bridge occur
          // twice and would otherwise block the ears beside it. A point on an edge of the triangle
          // does block it.
          return o != p && o != q && o != r && Side(p, q, o) >= 0 && Side(q, r, o) >= 0 && Side(r, p, o) >= 0;
        });
    if (!ear) continue;
    triangles.push_back({a, b, c});
    left.erase(left.begin() + static_cast<std::ptrdiff_t>(i % n));
    // The step of the loop wraps both to 0, so the search starts over on the smaller ring. A full
    // round without an ear ends it, and the triangles found so far are returned.
    i = tries = static_cast<std::size_t>(-1);
  }
  return triangles;
}

}  // namespace engine
