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

  BoxTransformation() = default;
  BoxTransformation(const glm::vec3& center, const glm::vec3& size, const glm::quat& orient)
      : center(center), size(size), orient(orient) {}
  /// `proj` moved out of the space of `transform`, or into it.
  BoxTransformation(const BoxTransformation& proj, const engine::Transform& transform, bool toWorld);

  BoxTransformation ToWorld(const engine::Transform& t) const { return {*this, t, true}; }
  BoxTransformation ToLocal(const engine::Transform& t) const { return {*this, t, false}; }
  std::array<glm::vec3, 8> GetCorners() const;
};

}  // namespace ElbrinExtra
