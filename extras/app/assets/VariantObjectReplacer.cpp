/*
 * Swaps an object for a copy of a template, at waking or at each enabling as onAwake decides.
 * Replace asks FindTemplate for the template, puts the copy under the old object's parent and then
 * announces it. Since target then names the copy, a later Replace exchanges that copy in turn.
 */
#include "app/assets/VariantObjectReplacer.h"

#include "app/assets/VariantManager.h"
#include "engine/content/Instantiate.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"

using engine::SceneObject;

namespace Varnook::Variant {

DESCRIBE(VariantObjectReplacer) {
  type.Field<&VariantObjectReplacer::target>("target");
  type.Field<&VariantObjectReplacer::key>("key");
  type.Field<&VariantObjectReplacer::templateSelector>("templateSelector");
  type.Field<&VariantObjectReplacer::onReplaced>("onReplaced");
  type.Field<&VariantObjectReplacer::onAwake>("onAwake");
  type.Method<&VariantObjectReplacer::Replace>("Replace");
}

void VariantObjectReplacer::OnWake() {
  if (onAwake) Replace();
}
void VariantObjectReplacer::OnEnable() {
  if (!onAwake) Replace();
}

const SceneObject* VariantObjectReplacer::FindTemplate() const {
  // The selector comes first; the manager's entry for the key is asked only when it yields
  // nothing.
  if (const auto* selected = AssetSelector::UseValue<SceneObject>(templateSelector, nullptr)) return selected;
  engine::LogError("Variant: Please provide variants for this asset " + key, this);
  const VariantManager* manager = VariantManager::Instance();
  const VariantEntry* entry = manager ? manager->GetEntry(key) : nullptr;
  if (entry) return entry->GetValue<SceneObject>();
  engine::LogInfo("hey");
  return nullptr;
}

void VariantObjectReplacer::Replace() {
  const SceneObject* original = FindTemplate();
  if (!original || !target) return;
  // Kept apart because target is overwritten below, while the old object is still needed for its
  // placement and its removal.
  const engine::Ref<SceneObject> old = target;
  target = engine::Instantiate(*original, old->Parent(), [&old](SceneObject& copy) {
    copy.SetLocalPosition(old->LocalPosition());
    copy.SetRotation(old->Rotation());
    copy.SetLocalScale(old->LocalScale());
  });
  DestroyLater(old.Get());
  // Comes last, so listeners already find the copy in target. It is not raised when the template
  // or the target is absent.
  onReplaced();
}

}  // namespace Varnook::Variant
