#pragma once
#include <glm/vec2.hpp>

namespace engine {

/// A rectangle of whole numbers, such as a part of a grid.
struct RectInt {
  int x = 0, y = 0, width = 0, height = 0;

  int xMax() const { return x + width; }
  int yMax() const { return y + height; }
  glm::ivec2 Position() const { return {x, y}; }
  glm::ivec2 Size() const { return {width, height}; }
  bool Contains(glm::ivec2 p) const { return x <= p.x && p.x < xMax() && y <= p.y && p.y < yMax(); }
  bool operator==(const RectInt&) const = default;
};

}  // namespace engine
