#pragma once
#include <glm/vec3.hpp>

#include "engine/base/Vectors.h"
#include "engine/scene/SceneObject.h"

namespace Tavomir::Utilities {

/// The point with what lies along `axis` replaced by `offset`.
glm::vec3 Projection(glm::vec3 point, float offset, glm::vec3 axis);
inline glm::vec3 ProjectionAlongYAxis(glm::vec3 point, float offset = 0) {
  return Projection(point, offset, engine::kUp);
}
/// The part of `b` that lies along `a`.
glm::vec3 ProjectionPointOnVector(glm::vec3 b, glm::vec3 a);
glm::vec3 RotatePointAroundPivot(glm::vec3 point, glm::vec3 pivot, glm::vec3 angles);
float Max(glm::vec3 size);
glm::vec3 Abs(glm::vec3 v);

/// Makes `t` a child of `parent`, with the same place and rotation.
void AttachToParent(engine::Transform& t, engine::Transform* parent);
/// Gives `t` the parent, the place and the rotation of `t2`.
void CopyTransform(engine::Transform& t, const engine::Transform& t2);

}  // namespace Tavomir::Utilities
