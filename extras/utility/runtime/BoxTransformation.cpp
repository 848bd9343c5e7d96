#include "utility/runtime/BoxTransformation.h"

#include "utility/core/MathExtensions.h"

namespace ElbrinExtra {

BoxTransformation BoxTransformation::ToWorld(const engine::Transform& t) const {
  return {t.ToWorld(center), size * t.LossyScale(), t.Rotation() * orient};
}

BoxTransformation BoxTransformation::ToLocal(const engine::Transform& t) const {
  return {t.ToLocal(center), size / t.LossyScale(), glm::inverse(t.Rotation()) * orient};
}

std::array<glm::vec3, 8> BoxTransformation::GetCorners() const {
  std::array<glm::vec3, 8> corners = MathExtensions::GetCorners(engine::Bounds{center, size});
  for (glm::vec3& corner : corners) corner = orient * (corner - center) + center;
  return corners;
}

}  // namespace ElbrinExtra
