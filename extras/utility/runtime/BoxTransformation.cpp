#include "utility/runtime/BoxTransformation.h"

#include "utility/core/MathExtensions.h"

namespace ElbrinExtra {

BoxTransformation::BoxTransformation(const BoxTransformation& proj, const engine::Transform& t,
                                     bool toWorld) {
  const glm::quat rotation = t.Rotation();
  center = toWorld ? t.ToWorld(proj.center) : t.ToLocal(proj.center);
  size = toWorld ? proj.size * t.LossyScale() : proj.size / t.LossyScale();
  orient = (toWorld ? rotation : glm::inverse(rotation)) * proj.orient;
}

std::array<glm::vec3, 8> BoxTransformation::GetCorners() const {
  std::array<glm::vec3, 8> corners = MathExtensions::GetCorners(engine::Bounds{center, size});
  for (glm::vec3& corner : corners) corner = orient * (corner - center) + center;
  return corners;
}

}  // namespace ElbrinExtra
