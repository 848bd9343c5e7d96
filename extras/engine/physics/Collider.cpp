/*
 * Answers rays and overlap questions for boxes and spheres, and tells the current physics world
 * when a collider comes, goes, moves or changes shape. The base class does the common part:
 * Raycast fills in the collider after Hit has found the place, and Meets compares the solids that
 * Collect gives out. Each shape supplies Hit, Collect and WorldBounds, worked out from the
 * object's transform at the time of the call.
 */
#include "engine/physics/Collider.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/physics/BoxCrossing.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(Collider) { type.Field<&Collider::isTrigger>("isTrigger"); }
DESCRIBE(BoxCollider) {
  type.Property<&BoxCollider::Center, &BoxCollider::SetCenter>("center").Stored();
  type.Property<&BoxCollider::Size, &BoxCollider::SetSize>("size").Stored();
}
DESCRIBE(SphereCollider) {
  type.Property<&SphereCollider::Center, &SphereCollider::SetCenter>("center").Stored();
  type.Property<&SphereCollider::Radius, &SphereCollider::SetRadius>("radius").Stored();
}

void Collider::OnEnable() { PhysicsWorld::Current().Enter(*this); }
void Collider::OnDisable() { PhysicsWorld::Current().Leave(*this); }
void Collider::OnMoved() {
  // Once noted, further moves add nothing; a collider that is switched off reports nothing.
  if (IsActiveAndEnabled() && !isNoted_) PhysicsWorld::Current().Note(*this);
}

void Collider::Reshaped() {
  OnMoved();
  if (IsActiveAndEnabled()) PhysicsWorld::Current().ShapeChanged(*this);
}

bool Collider::Raycast(const Ray& ray, RaycastHit& hit, float most) const {
  // Filled apart from the caller's hit, which therefore keeps its earlier values on a miss.
  RaycastHit found;
  if (!Hit(ray, most, found)) return false;
  found.collider = const_cast<Collider*>(this);
  hit = found;
  return true;
}

bool Collider::Meets(const Solid& solid) const {
  std::vector<Solid> solids;
  Collect(solid.GetBounds(), solids);
  return std::any_of(solids.begin(), solids.end(), [&solid](const Solid& own) { return own.Meets(solid); });
}

bool Collider::Meets(const Collider& other) const {
  std::vector<Solid> solids;
  other.Collect(WorldBounds(), solids);
  return std::any_of(solids.begin(), solids.end(), [this](const Solid& solid) { return Meets(solid); });
}

void Collider::SetIgnores(Collider& other, bool ignores) {
  const auto set = [ignores](Collider& from, Collider& to) {
    // Drops dead entries and an earlier one for the same collider, so that a repeated call leaves
    // no duplicates.
    std::erase_if(from.ignored_, [&to](const Ref<Collider>& one) { return !one || one.Get() == &to; });
    if (ignores) from.ignored_.emplace_back(&to);
  };
  set(*this, other);
  set(other, *this);
  Reshaped();  // the next step looks at them anew, and who rests on the other one wakes
}

bool Collider::Ignores(const Collider& other) const {
  return std::any_of(ignored_.begin(), ignored_.end(),
                     [&other](const Ref<Collider>& one) { return one.Get() == &other; });
}

// ---- box

Bounds BoxCollider::WorldBounds() const { return Bounds{center_, size_}.At(Owner().LocalToWorld()); }

bool BoxCollider::Hit(const Ray& ray, float most, RaycastHit& hit) const {
  // Ways along a ray are the same in every space.
  const glm::vec3 origin = Owner().ToLocal(ray.origin) - center_,
                  direction = Owner().VectorToLocal(ray.direction);
  const BoxCrossing crossing(origin, direction, glm::abs(size_) * 0.5f);
  // A negative way in means that the ray starts inside the box or has it behind; neither counts.
  // From x = -3 along +x, a half size of 0.5 gives an entry at 2.5.
  if (!crossing.Exists() || crossing.enter < 0 || crossing.enter > most) return false;
  glm::vec3 normal(0);
  normal[crossing.axis] = direction[crossing.axis] > 0 ? -1.0f : 1.0f;
  hit.distance = crossing.enter;
  hit.point = ray.At(crossing.enter);
  // The transposed inverse keeps the normal upright on its face under uneven scale, where the
  // plain matrix would tilt it.
  hit.normal = glm::normalize(glm::transpose(glm::mat3(Owner().WorldToLocal())) * normal);
  return true;
}

void BoxCollider::Collect(const Bounds&, std::vector<Solid>& solids) const {
  solids.push_back(Solid::Box(Owner().LocalToWorld(), center_, size_));
}

// ---- sphere

glm::vec3 SphereCollider::WorldCenter() const { return Owner().ToWorld(center_); }
float SphereCollider::WorldRadius() const {
  const glm::vec3 scale = glm::abs(Owner().LossyScale());
  return radius_ * std::max({scale.x, scale.y, scale.z});
}
Bounds SphereCollider::WorldBounds() const { return {WorldCenter(), glm::vec3(WorldRadius() * 2)}; }

bool SphereCollider::Hit(const Ray& ray, float most, RaycastHit& hit) const {
  const glm::vec3 center = WorldCenter(), from = ray.origin - center;
  const float radius = WorldRadius(), half = glm::dot(from, ray.direction);
  // Quadratic equation for a direction of length one. Starting 3 before the center with radius
  // 0.5, half is -3, under is 9 - 9 + 0.25, and the distance 3 - 0.5 = 2.5.
  const float under = half * half - glm::dot(from, from) + radius * radius;
  if (under < 0) return false;
  const float distance = -half - std::sqrt(under);
  if (distance < 0 || distance > most) return false;
  hit.distance = distance;
  hit.point = ray.At(distance);
  hit.normal = glm::normalize(hit.point - center);
  return true;
}

void SphereCollider::Collect(const Bounds&, std::vector<Solid>& solids) const {
  solids.push_back(Solid::Ball(WorldCenter(), WorldRadius()));
}

}  // namespace engine
