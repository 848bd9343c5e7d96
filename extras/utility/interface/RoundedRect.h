#pragma once
#include <array>
#include <glm/vec2.hpp>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

struct DirectionalPoint {
  glm::vec2 point, direction;
};

/// A stretch of the outline: a straight edge, or a quarter of a turn about its pivot.
struct RoundedRectSegment {
  float r0, r1;  // from where to where on the outline, in parts of it
  glm::vec2 v0, v1;
  bool straight;
  glm::vec2 pivot;
};

/// The outline of a rectangle with round corners.
struct RoundedRect {
  DESCRIBED(RoundedRect)

  glm::vec2 corner1{0}, corner2{0};
  float roundCorner = 0;

  RoundedRect() = default;
  RoundedRect(glm::vec2 c1, glm::vec2 c2, float rc) { Setup(c1, c2, rc); }
  /// The radius becomes half the smaller side at most.
  void Setup(glm::vec2 c1, glm::vec2 c2, float rc);

  float Width() const { return std::abs(corner2.x - corner1.x); }
  float Height() const { return std::abs(corner2.y - corner1.y); }
  float StraightWidth() const { return Width() - 2 * Radius(); }
  float StraightHeight() const { return Height() - 2 * Radius(); }
  float CornerLength() const;
  float Circumference() const { return 4 * CornerLength() + 2 * (StraightWidth() + StraightHeight()); }
  /// Where edges and corners meet, around the middle: clockwise from the left end of the top edge.
  std::array<glm::vec2, 8> CornerPoints() const;
  std::array<RoundedRectSegment, 8> Segments() const;

  /// From the middle of the top edge (0) clockwise back there (1), and where the outline runs. With `loop`,
  /// it goes on from there.
  DirectionalPoint GetPoint(float f, bool loop) const;

 private:
  float Radius() const;
};

}  // namespace ElbrinExtra
