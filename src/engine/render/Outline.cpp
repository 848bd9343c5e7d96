#include "engine/render/Outline.h"

#include <algorithm>
#include <glm/geometric.hpp>

namespace engine {
namespace {

using glm::vec2;

/// Above 0 when c lies to the left of the way from a to b.
float Side(vec2 a, vec2 b, vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

}  // namespace

std::vector<vec2> Counterclockwise(std::vector<vec2> outline) {
  float area = 0;
  for (std::size_t i = 0; i < outline.size(); ++i) {
    const vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
    area += a.x * b.y - b.x * a.y;
  }
  if (area < 0) std::reverse(outline.begin(), outline.end());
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
    const float reach = std::min({radius, glm::length(before - corner) / 2, glm::length(after - corner) / 2});
    const vec2 start = corner + glm::normalize(before - corner) * reach;
    const vec2 end = corner + glm::normalize(after - corner) * reach;
    for (int k = 0; k <= steps; ++k) {
      const float t = static_cast<float>(k) / steps, s = 1 - t;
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
    const vec2 across(-in.y, in.x), both = across + vec2(-out.y, out.x);
    inner.push_back(outline[i] + both * (distance / std::max(0.3f, glm::dot(both, across))));
  }
  return inner;
}

std::vector<vec2> SmoothLine(const std::vector<vec2>& points) {
  constexpr int steps = 8;
  std::vector<vec2> line;
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    const vec2 a = points[i ? i - 1 : 0], b = points[i], c = points[i + 1];
    const vec2 d = points[std::min(i + 2, points.size() - 1)];
    for (int k = 0; k < steps; ++k) {
      const float t = static_cast<float>(k) / steps;
      line.push_back(0.5f * (2.0f * b + (c - a) * t + (2.0f * a - 5.0f * b + 4.0f * c - d) * t * t +
                             (3.0f * b - a - 3.0f * c + d) * t * t * t));
    }
  }
  if (!points.empty()) line.push_back(points.back());
  return line;
}

std::vector<std::array<std::size_t, 3>> Triangulate(const std::vector<vec2>& outline) {
  std::vector<std::array<std::size_t, 3>> triangles;
  std::vector<std::size_t> left(outline.size());
  for (std::size_t i = 0; i < left.size(); ++i) left[i] = i;
  // Cuts off one corner after another that nothing reaches into.
  for (std::size_t i = 0, tries = 0; left.size() > 2 && tries < left.size(); ++i, ++tries) {
    const std::size_t n = left.size(), a = left[(i + n - 1) % n], b = left[i % n], c = left[(i + 1) % n];
    const vec2 p = outline[a], q = outline[b], r = outline[c];
    const bool ear = Side(p, q, r) > 0 && std::none_of(left.begin(), left.end(), [&](std::size_t other) {
                       const vec2 o = outline[other];
                       return other != a && other != b && other != c && Side(p, q, o) >= 0 &&
                              Side(q, r, o) >= 0 && Side(r, p, o) >= 0;
                     });
    if (!ear) continue;
    triangles.push_back({a, b, c});
    left.erase(left.begin() + static_cast<std::ptrdiff_t>(i % n));
    i = tries = static_cast<std::size_t>(-1);
  }
  return triangles;
}

}  // namespace engine
