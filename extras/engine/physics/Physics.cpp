/*
 * Answers ray and box questions in two stages: the world passes over colliders by their bounds,
 * then the filter and the exact shape decide about the rest. Linecast is a Raycast of limited
 * length, and CheckBox asks whether OverlapBox finds anybody.
 */
#include "engine/physics/Physics.h"

#include "engine/base/Vectors.h"
#include "engine/physics/BoxCrossing.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"

namespace engine {

bool ColliderFilter::Takes(const Collider& collider) const {
  // Layers 5, binary 101, takes layers 0 and 2; the default -1 has each bit set.
  return (layers >> collider.Owner().layer & 1) && (triggers == TriggerQuery::Hit || !collider.isTrigger);
}

bool Physics::Raycast(const Ray& ray, RaycastHit& hit, float most, const ColliderFilter& filter) {
  hit = {};
  const auto isNear = [&](const Bounds& bounds) {
    const BoxCrossing crossing(ray.origin - bounds.center, ray.direction, bounds.size * 0.5f);
    // A ray that starts inside a box has a negative enter, so leave decides whether the box lies
    // behind it.
    return crossing.Exists() && crossing.leave >= 0 && crossing.enter <= most;
  };
  PhysicsWorld::Current().ForEach(isNear, [&](const Collider& collider) {
    // The limit shrinks with each hit. isNear sees the same variable, so boxes beyond the nearest
    // hit are skipped from then on.
    if (filter.Takes(collider) && collider.Raycast(ray, hit, most)) most = hit.distance;
  });
  return static_cast<bool>(hit.collider);
}

bool Physics::Linecast(glm::vec3 from, glm::vec3 to, RaycastHit& hit, const ColliderFilter& filter) {
  const glm::vec3 way = to - from;
  // The direction has length 1, so the limit is the distance: from the origin to (3, 4, 0) it
  // looks 5 far.
  return Raycast({from, Normalized(way)}, hit, glm::length(way), filter);
}

std::vector<Collider*> Physics::OverlapBox(glm::vec3 center, glm::vec3 halfSize, const glm::quat& rotation,
                                           const ColliderFilter& filter) {
  glm::mat4 place = glm::mat4_cast(rotation);
  place[3] = glm::vec4(center, 1);
  // Solid::Box takes whole sizes and halves them itself.
  const Solid box = Solid::Box(place, glm::vec3(0), halfSize * 2.0f);
  std::vector<Collider*> found;
  const Bounds around = box.GetBounds();
  PhysicsWorld::Current().ForEach([&around](const Bounds& bounds) { return bounds.Meets(around); },
                                  [&](Collider& collider) {
                                    if (filter.Takes(collider) && collider.Meets(box))
                                      found.push_back(&collider);
                                  });
  return found;
}

bool Physics::CheckBox(glm::vec3 center, glm::vec3 halfSize, const glm::quat& rotation,
                       const ColliderFilter& filter) {
  return !OverlapBox(center, halfSize, rotation, filter).empty();
}

}  // namespace engine
