#pragma once
#include <array>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

/// A turned box that moves between the space of an object and the world.
struct BoxTransformation {
  glm::vec3 center{0}, size{0};
  glm::quat orient{1, 0, 0, 0};

  BoxTransformation ToWorld(const engine::Transform& t) const;
  BoxTransformation ToLocal(const engine::Transform& t) const;
  std::array<glm::vec3, 8> GetCorners() const;
};

}  // namespace ElbrinExtra
