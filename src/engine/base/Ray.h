#pragma once
#include <glm/vec3.hpp>

namespace engine {

/// Begins at a point and goes on for ever. The direction has length 1.
struct Ray {
  glm::vec3 origin{0}, direction{0, 0, 1};
  glm::vec3 At(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
