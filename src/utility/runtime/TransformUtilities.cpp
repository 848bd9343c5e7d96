#include "utility/runtime/TransformUtilities.h"

#include <algorithm>

namespace Tavomir::Utilities {

glm::vec3 Projection(glm::vec3 point, float offset, glm::vec3 axis) {
  return point * (glm::vec3(1) - axis) + axis * offset;
}

glm::vec3 ProjectionPointOnVector(glm::vec3 b, glm::vec3 a) { return a * (glm::dot(a, b) / glm::dot(a, a)); }

glm::vec3 RotatePointAroundPivot(glm::vec3 point, glm::vec3 pivot, glm::vec3 angles) {
  return pivot + engine::FromEuler(angles) * (point - pivot);
}

float Max(glm::vec3 size) { return std::max({size.x, size.y, size.z}); }

glm::vec3 Abs(glm::vec3 v) { return glm::abs(v); }

void AttachToParent(engine::Transform& t, engine::Transform* parent) {
  t.SetParent(parent);
  t.SetLocalPosition(glm::vec3(0));
  t.SetLocalRotation(glm::quat(1, 0, 0, 0));
}

void CopyTransform(engine::Transform& t, const engine::Transform& t2) {
  t.SetParent(t2.Parent());
  t.SetPose(t2.Position(), t2.Rotation());
}

}  // namespace Tavomir::Utilities
