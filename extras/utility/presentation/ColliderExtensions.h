#pragma once
#include <array>
#include <vector>

#include "engine/physics/BoxCollider2D.h"
#include "engine/physics/Collision.h"
#include "engine/physics/Rigidbody.h"
#include "utility/presentation/ObjectBounds.h"

// What colliders and bodies lack.

namespace ElbrinExtra {

namespace ObjectExtensions {

/// Of its rectangle: the lower left one, the upper left one, then around.
std::array<glm::vec2, 4> GetLocalCorners(const engine::BoxCollider2D& bc2);
std::array<glm::vec2, 4> GetWorldCorners(const engine::BoxCollider2D& bc2);

}  // namespace ObjectExtensions

namespace ObjectUtils {

inline engine::Bounds GetColliderBounds(engine::SceneObject& go, bool includeInactive) {
  return GetBounds<engine::Collider>(go, includeInactive);
}
inline engine::Bounds GetCollider2DBounds(engine::SceneObject& go, bool includeInactive) {
  return GetBounds<engine::Collider2D>(go, includeInactive);
}

/// All that is set up on a body; it goes on as it moves.
void CopyRigidbody(const engine::Rigidbody& from, engine::Rigidbody& to);

}  // namespace ObjectUtils

namespace PhysicsUtils {

/// The nearest hit among some colliders, the first one of equals. `hit` is empty when there is none.
bool RaycastShortest(const engine::Ray& ray, engine::RaycastHit& hit,
                     const std::vector<engine::Collider*>& cols, float maxDist = INFINITY);

}  // namespace PhysicsUtils

}  // namespace ElbrinExtra

namespace Extensions {

/// Of all points where the two touch; zero without any.
glm::vec3 AverageNormal(const engine::Collision& collision);

}  // namespace Extensions
