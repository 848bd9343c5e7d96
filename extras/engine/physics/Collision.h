#pragma once
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

struct ContactPoint {
  DESCRIBED(ContactPoint)
  glm::vec3 point{0};
  glm::vec3 normal{0};  // away from the other collider
};

/// How a collider meets another one.
struct Collision {
  DESCRIBED(Collision)
  Ref<Collider> collider;  // the other one
  std::vector<ContactPoint> contacts;

  /// As they stand now; without contacts when they are apart.
  static Collision Of(const Collider& own, Collider& other);
  operator Value() const;  // NOLINT
};

}  // namespace engine
