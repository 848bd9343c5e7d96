#include "motion/paths/GroundShape.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

namespace ElbrinExtra::Pathing {

namespace {

struct Box {
  glm::vec2 center, ahead, half;  // half its width and its length

  glm::vec2 Aside() const { return {ahead.y, -ahead.x}; }
  float HalfAlong(glm::vec2 axis) const {
    return half.x * std::abs(glm::dot(Aside(), axis)) + half.y * std::abs(glm::dot(ahead, axis));
  }
};

Box BoxBetween(const Stance& at, float back, float front, float width) {
  return {at.place + at.ahead * ((front + back) / 2), at.ahead, glm::vec2(width, front - back) / 2.0f};
}

bool Overlap(const Box& a, const Box& b) {
  const auto isBetween = [&](glm::vec2 axis) {
    return std::abs(glm::dot(b.center - a.center, axis)) >= a.HalfAlong(axis) + b.HalfAlong(axis);
  };
  return !isBetween(a.ahead) && !isBetween(a.Aside()) && !isBetween(b.ahead) && !isBetween(b.Aside());
}

/// One or two.
struct Boxes {
  Boxes(const GroundShape& shape, const Stance& at)
      : boxes{BoxBetween(at, -shape.length.y, shape.length.x, shape.width),
              BoxBetween(at, shape.length.x - shape.load.y, shape.length.x, shape.load.x)},
        count(shape.load.x > shape.width ? 2 : 1) {}
  const Box* begin() const { return boxes; }
  const Box* end() const { return boxes + count; }

  Box boxes[2];
  int count;
};

}  // namespace

float GroundShape::Reach() const {
  return std::hypot(std::max(length.x, length.y), std::max(width, load.x) / 2);
}

float GroundShape::Radius() const { return std::hypot(length.x + length.y, std::max(width, load.x)) / 2; }

bool GroundShape::Touches(const Stance& at, const GroundShape& other, const Stance& otherAt) const {
  const Boxes others(other, otherAt);
  for (const Box& one : Boxes(*this, at)) {
    if (std::any_of(others.begin(), others.end(), [&one](const Box& box) { return Overlap(one, box); }))
      return true;
  }
  return false;
}

std::optional<std::size_t> GroundShape::FirstTouch(std::span<const Stance> way, const GroundShape& other,
                                                   std::span<const Stance> otherWay) const {
  const float near = Radius() + other.Radius();
  for (std::size_t i = 0; i < way.size(); ++i) {
    const glm::vec2 middle = Middle(way[i]);
    for (const Stance& there : otherWay) {
      const glm::vec2 apart = other.Middle(there) - middle;
      if (glm::dot(apart, apart) < near * near && Touches(way[i], other, there)) return i;
    }
  }
  return std::nullopt;
}

}  // namespace ElbrinExtra::Pathing
