#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include "engine/base/Color.h"

namespace ElbrinExtra {

/// Where a point lies in a triangle, as the weight of each corner. A triangle without area has no such place:
/// its weights are infinite or not numbers.
struct Barycentric {
  float u = 0, v = 0, w = 0;

  Barycentric() = default;
  Barycentric(float u, float v, float w) : u(u), v(v), w(w) {}
  explicit Barycentric(glm::vec3 bary) : u(bary.x), v(bary.y), w(bary.z) {}
  // The place of aP, or of the nearest point in the triangle's plane.
  Barycentric(glm::vec2 aV1, glm::vec2 aV2, glm::vec2 aV3, glm::vec2 aP);
  Barycentric(glm::vec3 aV1, glm::vec3 aV2, glm::vec3 aV3, glm::vec3 aP);
  Barycentric(glm::vec4 aV1, glm::vec4 aV2, glm::vec4 aV3, glm::vec4 aP);
  Barycentric(engine::Color aV1, engine::Color aV2, engine::Color aV3, engine::Color aP);  // without opacity

  glm::vec3 BaryVec() const { return {u, v, w}; }
  bool IsInside() const { return u >= 0 && u <= 1 && v >= 0 && v <= 1 && w >= 0; }

  /// What the corners carry, mixed at this place.
  glm::vec2 Interpolate(glm::vec2 v1, glm::vec2 v2, glm::vec2 v3) const { return v1 * u + v2 * v + v3 * w; }
  glm::vec3 Interpolate(glm::vec3 v1, glm::vec3 v2, glm::vec3 v3) const { return v1 * u + v2 * v + v3 * w; }
  glm::vec4 Interpolate(glm::vec4 v1, glm::vec4 v2, glm::vec4 v3) const { return v1 * u + v2 * v + v3 * w; }
  engine::Color Interpolate(engine::Color v1, engine::Color v2, engine::Color v3) const;
};

}  // namespace ElbrinExtra
