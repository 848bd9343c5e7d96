#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace ElbrinExtra {

/// A vector as saved data holds it: names, order and width of the members are part of the stored form.
struct SerializableVector2 {
  float x = 0, y = 0;

  SerializableVector2() = default;
  SerializableVector2(glm::vec2 v) : x(v.x), y(v.y) {}  // NOLINT
  glm::vec2 GetVector() const { return {x, y}; }
  operator glm::vec2() const { return GetVector(); }
};

struct SerializableVector3 {
  float x = 0, y = 0, z = 0;

  SerializableVector3() = default;
  SerializableVector3(glm::vec3 v) : x(v.x), y(v.y), z(v.z) {}  // NOLINT
  glm::vec3 GetVector() const { return {x, y, z}; }
  operator glm::vec3() const { return GetVector(); }
};

}  // namespace ElbrinExtra
