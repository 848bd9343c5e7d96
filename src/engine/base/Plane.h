#pragma once
#include <cmath>
#include <glm/geometric.hpp>
#include <optional>

#include "engine/base/Ray.h"

namespace engine {

/// All points p with dot(normal, p) + distance = 0.
struct Plane {
  glm::vec3 normal{0, 1, 0};
  float distance = 0;

  static Plane Through(glm::vec3 point, glm::vec3 normal) { return {normal, -glm::dot(normal, point)}; }
  /// How far along the ray it is met; nothing when that is behind the origin or never.
  std::optional<float> Hit(const Ray& ray) const {
    const float approach = glm::dot(ray.direction, normal);
    if (std::abs(approach) < 1e-6f) return std::nullopt;
    const float way = (-glm::dot(ray.origin, normal) - distance) / approach;
    return way > 0 ? std::optional(way) : std::nullopt;
  }
};

}  // namespace engine
