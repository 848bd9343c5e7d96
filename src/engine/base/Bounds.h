#pragma once
#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>
#include <glm/vector_relational.hpp>

namespace engine {

/// An axis-aligned box in space.
struct Bounds {
  glm::vec3 center{0}, size{0};

  static Bounds Between(glm::vec3 low, glm::vec3 high) { return {(low + high) * 0.5f, high - low}; }
  glm::vec3 Min() const { return center - size * 0.5f; }
  glm::vec3 Max() const { return center + size * 0.5f; }
  void Include(glm::vec3 p) { *this = Between(glm::min(Min(), p), glm::max(Max(), p)); }
  void Include(const Bounds& b) { *this = Between(glm::min(Min(), b.Min()), glm::max(Max(), b.Max())); }
  /// The box around this one once `place` has moved, turned and scaled it.
  Bounds At(const glm::mat4& place) const {
    const glm::vec3 around = glm::abs(glm::vec3(place[0])) * size.x + glm::abs(glm::vec3(place[1])) * size.y +
                             glm::abs(glm::vec3(place[2])) * size.z;
    return {glm::vec3(place * glm::vec4(center, 1)), around};
  }
  /// All faces belong to it.
  bool Contains(glm::vec3 p) const {
    return glm::all(glm::lessThanEqual(Min(), p)) && glm::all(glm::lessThanEqual(p, Max()));
  }
  /// Touching is enough.
  bool Meets(const Bounds& b) const {
    return glm::all(glm::lessThanEqual(Min(), b.Max())) && glm::all(glm::lessThanEqual(b.Min(), Max()));
  }
  bool operator==(const Bounds&) const = default;
};

/// A box of whole numbers by its smallest corner and its size.
struct BoundsInt {
  glm::ivec3 position{0}, size{0};

  glm::ivec3 Min() const { return position; }
  glm::ivec3 Max() const { return position + size; }
  bool operator==(const BoundsInt&) const = default;
};

}  // namespace engine
