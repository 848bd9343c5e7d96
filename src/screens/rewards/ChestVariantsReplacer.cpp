#include "screens/rewards/ChestVariantsReplacer.h"

#include "app/world/Universe.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"

using Corvane::Idle::Universe;

DESCRIBE(ChestVariantsReplacer::Variant) {
  type.Field<&Variant::target>("target");
  type.Field<&Variant::chest>("chest");
}
DESCRIBE(ChestVariantsReplacer) {
  type.Field<&ChestVariantsReplacer::variants>("variants");
  type.Field<&ChestVariantsReplacer::onReplaced>("onReplaced");
}

/// Worlds are changed while no chest is open, and it is off.
void ChestVariantsReplacer::OnWake() {
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Set<&ChestVariantsReplacer::OnWorldSwitched>(this);
}

void ChestVariantsReplacer::OnEnable() {
  if (std::exchange(replaced_, true)) return;
  for (const Variant& variant : variants) {
    const auto old = variant.target->Children();
    for (engine::SceneObject* child : std::vector(old.begin(), old.end())) engine::Destroy(child);
    const auto* original = AssetSelector::UseValue<engine::SceneObject>(variant.chest, nullptr);
    if (!original) continue;
    engine::SceneObject* chest = engine::Instantiate(*original, variant.target.Get());
    chest->SetLocalPosition({});
    chest->SetLocalRotation({1, 0, 0, 0});
    chest->SetLocalScale(glm::vec3(1));
  }
  onReplaced();
}

void ChestVariantsReplacer::OnDestroy() {
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Remove<&ChestVariantsReplacer::OnWorldSwitched>(this);
}

void ChestVariantsReplacer::OnWorldSwitched() {
  replaced_ = false;
  for (Variant& variant : variants) variant.chest.Invalidate();
}
