/*
 * Holds a place as one matrix, with an optional box and a flag for the space it is meant in. All
 * constructors but the default one end in the one that takes a matrix, which marks the result as
 * valid. Position, rotation and forward direction are read from the matrix again, so nothing is
 * stored twice.
 */
#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <optional>

#include "engine/base/Bounds.h"
#include "engine/base/Vectors.h"
#include "engine/scene/SceneObject.h"

/// Where something stands or goes: in the world, or below an object.
struct LocationData {
  LocationData() = default;
  explicit LocationData(const glm::mat4& place, bool isLocal = false)
      : matrix(place), isLocalSpace(isLocal), isValid(true) {}
  explicit LocationData(glm::vec3 position, bool isLocal = false);
  LocationData(glm::vec3 position, const glm::quat& rotation, glm::vec3 scale = glm::vec3(1),
               bool isLocal = false);
  LocationData(glm::vec3 position, const glm::quat& rotation, bool isLocal)
      : LocationData(position, rotation, glm::vec3(1), isLocal) {}
  // Turned by Euler angles, in degrees.
  LocationData(glm::vec3 position, glm::vec3 rotation, glm::vec3 scale = glm::vec3(1), bool isLocal = false);
  LocationData(glm::vec3 position, glm::vec3 rotation, bool isLocal)
      : LocationData(position, rotation, glm::vec3(1), isLocal) {}
  explicit LocationData(const engine::Bounds& box, bool isLocal = false)
      : LocationData(glm::mat4(1), box, isLocal) {}
  LocationData(const glm::mat4& place, const engine::Bounds& box, bool isLocal = false);
  /// Of the object in the world, or below its parent; by default without its scale.
  explicit LocationData(const engine::SceneObject& object, bool worldSpace = true, bool hasScale = false);

  // All zeros until a place is given, so check isValid before asking for a rotation or direction:
  // zero axes cannot be normalized.
  glm::mat4 matrix{0};
  std::optional<engine::Bounds> bounds;
  bool isLocalSpace = false, isValid = false;

  // Changes the flag here and returns a copy; the matrix is not converted to the other space.
  LocationData SetAsLocal(bool local) {
    isLocalSpace = local;
    return *this;
  }

  glm::vec3 Position() const { return glm::vec3(matrix[3]); }
  glm::quat Rotation() const;
  glm::vec3 EulerAngles() const { return engine::ToEuler(Rotation()); }
  // The 0 as fourth component leaves the translation out, and normalizing removes the scale.
  glm::vec3 Forward() const { return glm::normalize(glm::vec3(matrix * glm::vec4(0, 0, 1, 0))); }
};
