#pragma once
#include "engine/scene/SceneObject.h"

/// From the space in which an object stands, that of its parent, to the world and back.
namespace ElbrinExtra::TransformExtensions {

inline glm::vec3 ParentTransformPoint(const engine::Transform& t, glm::vec3 point) {
  return t.Parent() ? t.Parent()->ToWorld(point) : point;
}
inline glm::vec3 ParentInverseTransformPoint(const engine::Transform& t, glm::vec3 point) {
  return t.Parent() ? t.Parent()->ToLocal(point) : point;
}
inline glm::vec3 ParentTransformVector(const engine::Transform& t, glm::vec3 vector) {
  return t.Parent() ? t.Parent()->VectorToWorld(vector) : vector;
}
inline glm::vec3 ParentInverseTransformVector(const engine::Transform& t, glm::vec3 vector) {
  return t.Parent() ? t.Parent()->VectorToLocal(vector) : vector;
}
inline glm::vec3 ParentTransformDirection(const engine::Transform& t, glm::vec3 direction) {
  return t.Parent() ? t.Parent()->DirectionToWorld(direction) : direction;
}
inline glm::vec3 ParentInverseTransformDirection(const engine::Transform& t, glm::vec3 direction) {
  return t.Parent() ? t.Parent()->DirectionToLocal(direction) : direction;
}

}  // namespace ElbrinExtra::TransformExtensions
