#pragma once
#include <glm/common.hpp>
#include <glm/vec3.hpp>

namespace engine {

/// An axis-aligned box in space.
struct Bounds {
  glm::vec3 center{0}, size{0};

  static Bounds Between(glm::vec3 low, glm::vec3 high) { return {(low + high) * 0.5f, high - low}; }
  glm::vec3 Min() const { return center - size * 0.5f; }
  glm::vec3 Max() const { return center + size * 0.5f; }
  void Include(glm::vec3 p) { *this = Between(glm::min(Min(), p), glm::max(Max(), p)); }
  void Include(const Bounds& b) { *this = Between(glm::min(Min(), b.Min()), glm::max(Max(), b.Max())); }
  bool operator==(const Bounds&) const = default;
};

}  // namespace engine
