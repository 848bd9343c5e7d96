/*
 * Checks that Triangulate covers an outline and spares its holes, by adding up the areas of the
 * triangles. AreaOf gives the signed area that both sides of the comparison rest on, and the case
 * table holds shapes with holes in awkward places.
 */
#include "engine/render/Outline.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace engine;
using Points = std::vector<glm::vec2>;

namespace {

// Adds up the signed areas between the origin and each edge, with the last point joined to the
// first. The result is positive for points that run counterclockwise with y up, and negative for
// the reverse.
float AreaOf(const Points& points) {
  float area = 0;
  for (std::size_t i = 0; i < points.size(); ++i) {
    const glm::vec2 a = points[i], b = points[(i + 1) % points.size()];
    area += (a.x * b.y - b.x * a.y) / 2;
  }
  return area;
}

Points Square(float x, float y, float size) {
  return {{x, y}, {x + size, y}, {x + size, y + size}, {x, y + size}};
}
Points Reversed(const Points& points) { return {points.rbegin(), points.rend()}; }

}  // namespace

// Triangles that all turn the same way, and have the area of the outline without its holes, cover it once.
TEST(Triangulate, CoversAnOutlineWithoutItsHoles) {
  const Points square = Square(0, 0, 10), corner{{0, 0}, {10, 0}, {10, 3}, {3, 3}, {3, 10}, {0, 10}};
  Points circle, ring;
  // 24 steps of 15 degrees make a full turn; the ring between the radii 5 and 4 is a narrow band.
  for (int i = 0; i < 24; ++i) {
    const float angle = static_cast<float>(i) * 0.2617994f;
    circle.push_back({5 + 5 * std::cos(angle), 5 + 5 * std::sin(angle)});
    ring.push_back({5 + 4 * std::cos(angle), 5 + 4 * std::sin(angle)});
  }
  const struct {
    const char* name;
    Points outline;
    std::vector<Points> holes;
  } cases[] = {
      {"no hole", square, {}},
      {"bent", corner, {}},
      {"one hole", square, {Square(4, 4, 2)}},
      {"the other way round", square, {Reversed(Square(4, 4, 2))}},
      {"in a row", square, {Square(1, 4, 1), Square(3, 4, 1), Square(5, 4, 1), Square(7, 4, 1)}},
      {"on all sides", square, {Square(1, 1, 2), Square(6, 1, 2), Square(6, 6, 2), Square(1, 6, 2)}},
      {"around a corner", corner, {Square(1, 1, 1), Square(1, 7, 1), Square(7, 1, 1)}},
      {"a ring", circle, {ring}},
      {"bent hole", square, {{{2, 2}, {8, 2}, {8, 3}, {3, 3}, {3, 8}, {2, 8}}, Square(5, 5, 3)}},
  };
  for (const auto& [name, outline, holes] : cases) {
    Points all = outline;
    float expected = AreaOf(outline), covered = 0;
    for (const Points& hole : holes) {
      // The triangles' indices count through the outline first and then the holes in their order.
      all.insert(all.end(), hole.begin(), hole.end());
      // Holes may run either way round, so only the size of their area counts.
      expected -= std::abs(AreaOf(hole));
    }
    for (const auto& [a, b, c] : Triangulate(outline, holes)) {
      const float area = AreaOf({all[a], all[b], all[c]});
      EXPECT_GE(area, 0) << name;
      covered += area;
    }
    EXPECT_NEAR(covered, expected, 1e-3f) << name;
  }
}
