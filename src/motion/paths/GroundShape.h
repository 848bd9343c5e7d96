#pragma once
#include <cstddef>
#include <glm/vec2.hpp>
#include <optional>
#include <span>

namespace ElbrinExtra::Pathing {

/// Where a vehicle is and looks, from above.
struct Stance {
  glm::vec2 place, ahead;
  bool operator==(const Stance&) const = default;
};

/// The ground that a vehicle covers: a rectangle, and a wider one at its front while it carries something.
struct GroundShape {
  glm::vec2 length;  // how far it reaches ahead of its place, and behind
  float width;
  glm::vec2 load{0};  // how wide and how long
  bool operator==(const GroundShape&) const = default;

  /// From its place to its farthest corner.
  float Reach() const;
  glm::vec2 Middle(const Stance& at) const { return at.place + at.ahead * ((length.x - length.y) / 2); }
  /// From its middle to its farthest corner.
  float Radius() const;
  /// After how many stances of its way it first touches the other one at any of those; none: it never does.
  std::optional<std::size_t> FirstTouch(std::span<const Stance> way, const GroundShape& other,
                                        std::span<const Stance> otherWay) const;
};

}  // namespace ElbrinExtra::Pathing
