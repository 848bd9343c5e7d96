#include "utility/runtime/ChildToParentMatrix.h"

namespace ElbrinExtra::Math3DUtils {

glm::mat4 ChildToParentMatrix(const engine::Transform& child, const engine::Transform& parent,
                              bool includeChild) {
  if (&child == &parent) return glm::mat4(1);
  if (!child.IsChildOf(parent)) return parent.WorldToLocal() * child.LocalToWorld();
  // Step by step, since the way through the world fails where something above is scaled to nothing.
  glm::mat4 matrix = includeChild ? child.LocalToParent() : glm::mat4(1);
  for (const engine::Transform* above = child.Parent(); above != &parent; above = above->Parent()) {
    matrix = above->LocalToParent() * matrix;
  }
  return matrix;
}

}  // namespace ElbrinExtra::Math3DUtils
