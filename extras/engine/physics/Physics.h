#pragma once
#include <cmath>
#include <glm/gtc/quaternion.hpp>
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

enum class TriggerQuery : std::uint8_t { Hit, Ignore };
DESCRIBED_ENUM(TriggerQuery, Hit, Ignore)

/// Whom a question is about: the colliders on objects of some layers, bit i for layer i.
struct ColliderFilter {
  std::int32_t layers = -1;
  TriggerQuery triggers = TriggerQuery::Hit;
  bool Takes(const Collider& collider) const;
};

/// Questions about who stands where now.
namespace Physics {

/// The nearest one that the ray enters. `hit` is empty when there is none.
bool Raycast(const Ray& ray, RaycastHit& hit, float most = INFINITY, const ColliderFilter& filter = {});
bool Linecast(glm::vec3 from, glm::vec3 to, RaycastHit& hit, const ColliderFilter& filter = {});
/// Whoever reaches into a box.
std::vector<Collider*> OverlapBox(glm::vec3 center, glm::vec3 halfSize,
                                  const glm::quat& rotation = {1, 0, 0, 0},
                                  const ColliderFilter& filter = {});
bool CheckBox(glm::vec3 center, glm::vec3 halfSize, const glm::quat& rotation = {1, 0, 0, 0},
              const ColliderFilter& filter = {});

}  // namespace Physics
}  // namespace engine
