#include "motion/paths/GroundShape.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <vector>

namespace ElbrinExtra::Pathing {

namespace {

struct Box {
  glm::vec2 center, ahead, half;  // half its width and its length
};

Box BoxBetween(const Stance& at, float back, float front, float width) {
  return {at.place + at.ahead * ((front + back) / 2), at.ahead, glm::vec2(width, front - back) / 2.0f};
}

/// Unless there is room between them along a side of one of them.
bool Overlap(const Box& a, const Box& b) {
  const glm::vec2 apart = b.center - a.center;
  const float along = std::abs(glm::dot(a.ahead, b.ahead));
  const float across = std::abs(a.ahead.x * b.ahead.y - a.ahead.y * b.ahead.x);
  const auto isBetween = [apart, along, across](const Box& one, const Box& other) {
    const glm::vec2 reach = one.half * glm::dot(one.ahead, one.ahead);
    const glm::vec2 aside{one.ahead.y, -one.ahead.x};
    return std::abs(glm::dot(apart, one.ahead)) >= reach.y + (other.half.x * across + other.half.y * along) ||
           std::abs(glm::dot(apart, aside)) >= reach.x + (other.half.x * along + other.half.y * across);
  };
  return !isBetween(a, b) && !isBetween(b, a);
}

/// One or two.
struct Boxes {
  Boxes(const GroundShape& shape, const Stance& at)
      : middle(shape.Middle(at)), count(shape.load.x > shape.width ? 2 : 1) {
    boxes[0] = BoxBetween(at, -shape.length.y, shape.length.x, shape.width);
    if (count > 1) boxes[1] = BoxBetween(at, shape.length.x - shape.load.y, shape.length.x, shape.load.x);
  }
  const Box* begin() const { return boxes; }
  const Box* end() const { return boxes + count; }
  bool Touch(const Boxes& other) const {
    for (const Box& one : *this) {
      for (const Box& its : other) {
        if (Overlap(one, its)) return true;
      }
    }
    return false;
  }

  glm::vec2 middle;  // of the whole
  Box boxes[2];
  int count;
};

/// Around its middles on a way.
struct Bounds {
  Bounds(const GroundShape& shape, std::span<const Stance> way) : low(shape.Middle(way[0])), high(low) {
    for (const Stance& at : way) {
      low = glm::min(low, shape.Middle(at));
      high = glm::max(high, shape.Middle(at));
    }
  }
  bool IsFar(glm::vec2 point, float near) const {
    const glm::vec2 apart = point - glm::clamp(point, low, high);
    return glm::dot(apart, apart) >= near * near;
  }

  glm::vec2 low, high;
};

}  // namespace

float GroundShape::Reach() const {
  return std::hypot(std::max(length.x, length.y), std::max(width, load.x) / 2);
}

float GroundShape::Radius() const { return std::hypot(length.x + length.y, std::max(width, load.x)) / 2; }

std::optional<std::size_t> GroundShape::FirstTouch(std::span<const Stance> way, const GroundShape& other,
                                                   std::span<const Stance> otherWay) const {
  if (way.empty()) return std::nullopt;
  const float near = Radius() + other.Radius();
  // Most of each way is far from all of the other one.
  const Bounds mine(*this, way);
  const auto isFar = [&](const Stance& there) { return mine.IsFar(other.Middle(there), near); };
  while (!otherWay.empty() && isFar(otherWay.front())) otherWay = otherWay.subspan(1);
  while (!otherWay.empty() && isFar(otherWay.back())) otherWay = otherWay.first(otherWay.size() - 1);
  if (otherWay.empty()) return std::nullopt;
  const Bounds its(other, otherWay);

  static std::vector<Boxes> others;  // keeps its memory
  others.clear();
  for (const Stance& there : otherWay) others.emplace_back(other, there);
  for (std::size_t i = 0; i < way.size(); ++i) {
    if (its.IsFar(Middle(way[i]), near)) continue;
    const Boxes here(*this, way[i]);
    for (const Boxes& there : others) {
      const glm::vec2 apart = there.middle - here.middle;
      if (glm::dot(apart, apart) < near * near && here.Touch(there)) return i;
    }
  }
  return std::nullopt;
}

}  // namespace ElbrinExtra::Pathing
