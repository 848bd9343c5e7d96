#include "utility/core/Bresenham.h"

#include <cmath>
#include <cstdint>
#include <cstdlib>

namespace ElbrinExtra::Bresenham {
namespace {

/// The way from one cell to another: how far and in which direction on each axis.
struct Way {
  Way(glm::ivec2 from, glm::ivec2 to)
      : dx(std::abs(std::int64_t{to.x} - from.x)),
        dy(std::abs(std::int64_t{to.y} - from.y)),
        sx(from.x < to.x ? 1 : -1),
        sy(from.y < to.y ? 1 : -1) {}
  std::int64_t dx, dy;
  int sx, sy;
};

}  // namespace

std::vector<glm::ivec2> SegmentCoordinates(glm::ivec2 from, glm::ivec2 to) {
  const Way way(from, to);
  std::vector<glm::ivec2> cells{from};
  std::int64_t error = way.dx - way.dy;
  for (glm::ivec2 v = from; v != to; cells.push_back(v)) {
    const std::int64_t twice = 2 * error;
    if (twice >= -way.dy) {
      error -= way.dy;
      v.x += way.sx;
    }
    if (twice <= way.dx) {
      error += way.dx;
      v.y += way.sy;
    }
  }
  return cells;
}

std::vector<glm::ivec2> SegmentCoordinatesAA(glm::ivec2 from, glm::ivec2 to) {
  const Way way(from, to);
  const auto dx = static_cast<float>(way.dx), dy = static_cast<float>(way.dy);
  const auto width = way.dx + way.dy == 0 ? 1 : static_cast<std::int64_t>(std::sqrt(dx * dx + dy * dy));
  std::vector<glm::ivec2> cells;
  std::int64_t error = way.dx - way.dy;
  for (glm::ivec2 v = from;;) {
    cells.push_back(v);
    const std::int64_t before = error;
    const int x = v.x;
    if (2 * before >= -way.dx) {
      if (v.x == to.x) return cells;
      if (before + way.dy < width) cells.emplace_back(v.x, v.y + way.sy);
      error -= way.dy;
      v.x += way.sx;
    }
    if (2 * before <= way.dy) {
      if (v.y == to.y) return cells;
      if (way.dx - before < width) cells.emplace_back(x + way.sx, v.y);
      error += way.dx;
      v.y += way.sy;
    }
  }
}

}  // namespace ElbrinExtra::Bresenham
