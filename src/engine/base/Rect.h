#pragma once
#include <glm/vec2.hpp>

namespace engine {

/// A rectangle by its smallest corner and its size. The smallest edges belong to it, the largest do not.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;

  static Rect Between(glm::vec2 low, glm::vec2 high) {
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }
  float xMax() const { return x + width; }
  float yMax() const { return y + height; }
  glm::vec2 Position() const { return {x, y}; }
  glm::vec2 Size() const { return {width, height}; }
  glm::vec2 Max() const { return {xMax(), yMax()}; }
  glm::vec2 Center() const { return {x + width / 2, y + height / 2}; }
  bool Contains(glm::vec2 p) const { return x <= p.x && p.x < xMax() && y <= p.y && p.y < yMax(); }
  bool operator==(const Rect&) const = default;
};

}  // namespace engine
