/*
 * Switches a list of objects off when a collider of a given name enters the owner's trigger, and
 * on again when it leaves.
 */
#include "app/view/HideOnCollide.h"

#include "engine/physics/Collider.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(HideOnCollide) {
  type.Field<&HideOnCollide::colliderName>("colliderName");
  type.Field<&HideOnCollide::targets>("targets");
}

/// It goes on listening while it is disabled, so that nothing stays hidden.
void HideOnCollide::OnEnable() {
  auto* collider = Owner().Get<engine::Collider>();
  if (!collider) {
    // Only a collider added here is made a trigger; one that is already there keeps its setting.
    collider = Owner().Add<engine::BoxCollider>([](engine::BoxCollider& box) { box.isTrigger = true; });
  }
  collider->TriggerEntered.Set<&HideOnCollide::OnEntered>(this);
  collider->TriggerLeft.Set<&HideOnCollide::OnLeft>(this);
}

void HideOnCollide::Show(const engine::Collider& other, bool on) {
  // The name must match exactly; other colliders change nothing.
  if (other.Name() != colliderName) return;
  for (const auto& target : targets) {
    if (target) target->SetActive(on);
  }
}
