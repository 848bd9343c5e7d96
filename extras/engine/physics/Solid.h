#pragma once
#include <array>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include "engine/base/Bounds.h"

namespace engine {

/// A box, a triangle or a ball in the world: the pieces that colliders consist of.
class Solid {
 public:
  static Solid Box(const glm::mat4& place, glm::vec3 center, glm::vec3 size);
  static Solid Triangle(glm::vec3 a, glm::vec3 b, glm::vec3 c);
  static Solid Ball(glm::vec3 center, float radius);

  Bounds GetBounds() const;
  /// Touching is enough.
  bool Meets(const Solid& other) const;

 private:
  bool IsBall() const { return count_ == 1; }
  glm::vec3 NearestTo(glm::vec3 point) const;
  bool IsApartAlong(glm::vec3 axis, const Solid& other) const;

  std::array<glm::vec3, 8> corners_{};
  int count_ = 1;
  std::array<glm::vec3, 3> edges_{};    // of a box: from its middle to the middles of three faces
  std::array<glm::vec3, 4> normals_{};  // those of a triangle's rim as well
  int normalCount_ = 0;
  float radius_ = 0;
};

}  // namespace engine
