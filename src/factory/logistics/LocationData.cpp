/*
 * Turns position, rotation and scale into one matrix, with the constructors handing over to one
 * another until it is stored, and reads the rotation back out of it.
 */
#include "factory/logistics/LocationData.h"

#include <glm/gtc/matrix_transform.hpp>

// The product applies scale first, then rotation, then translation, so the scale acts along the
// object's own axes.
LocationData::LocationData(glm::vec3 position, const glm::quat& rotation, glm::vec3 scale, bool isLocal)
    : LocationData(
          glm::translate(glm::mat4(1), position) * glm::mat4_cast(rotation) * glm::scale(glm::mat4(1), scale),
          isLocal) {}

LocationData::LocationData(glm::vec3 position, bool isLocal)
    : LocationData(glm::translate(glm::mat4(1), position), isLocal) {}

LocationData::LocationData(glm::vec3 position, glm::vec3 rotation, glm::vec3 scale, bool isLocal)
    : LocationData(position, engine::FromEuler(rotation), scale, isLocal) {}

LocationData::LocationData(const glm::mat4& place, const engine::Bounds& box, bool isLocal)
    : LocationData(place, isLocal) {
  // Set in the body because a constructor that delegates cannot initialize members itself.
  bounds = box;
}

LocationData::LocationData(const engine::SceneObject& object, bool worldSpace, bool hasScale)
    : LocationData(worldSpace ? object.Position() : object.LocalPosition(),
                   worldSpace ? object.Rotation() : object.LocalRotation(),
                   hasScale ? object.LocalScale() : glm::vec3(1), !worldSpace) {}

glm::quat LocationData::Rotation() const {
  glm::mat3 axes(matrix);
  // The columns still carry the scale, and quat_cast needs unit axes: (0, 2, 0) becomes (0, 1, 0).
  for (int i = 0; i < 3; ++i) axes[i] = glm::normalize(axes[i]);
  return glm::quat_cast(axes);
}
