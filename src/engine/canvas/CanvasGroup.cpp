/*
 * Applies opacity, touch and interaction settings to an object and what lies below it. An enabled
 * group enters itself in the RectTransform, where Canvas and AllowsInteraction find it while
 * walking the tree. Changes to opacity or touches note the canvas, changes to interaction refresh
 * the selectables; while the group is disabled, setters only store.
 */
#include "engine/canvas/CanvasGroup.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Selectable.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(CanvasGroup) {
  type.Property<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>("alpha").Stored();
  type.Property<&CanvasGroup::Interactable, &CanvasGroup::SetInteractable>("interactable").Stored();
  type.Property<&CanvasGroup::BlocksHits, &CanvasGroup::SetBlocksHits>("blocksHits").Stored();
  type.Property<&CanvasGroup::IgnoresParents, &CanvasGroup::SetIgnoresParents>("ignoresParents").Stored();
}

void CanvasGroup::SetAlpha(float alpha) {
  if (alpha == alpha_) return;
  alpha_ = alpha;
  if (IsActiveAndEnabled()) Canvas::Note(Owner());
}

void CanvasGroup::SetInteractable(bool interactable) {
  if (interactable == interactable_) return;
  interactable_ = interactable;
  if (IsActiveAndEnabled()) Selectable::RefreshBelow(Owner());
}

void CanvasGroup::SetBlocksHits(bool blocks) {
  blocksHits_ = blocks;
  if (IsActiveAndEnabled()) Canvas::Note(Owner());
}

void CanvasGroup::SetIgnoresParents(bool ignores) {
  ignoresParents_ = ignores;
  if (!IsActiveAndEnabled()) return;
  Canvas::Note(Owner());
  Selectable::RefreshBelow(Owner());
}

// Goes from the object upwards and stops at the first group that decides. A group's own refusal is
// looked at before ignoresParents_, so one that ignores its parents can still forbid.
bool CanvasGroup::AllowsInteraction(const SceneObject& object) {
  for (const SceneObject* above = &object; above; above = above->Parent()) {
    const RectTransform* rect = RectTransform::Of(*above);
    if (!rect || !rect->group) continue;
    if (!rect->group->interactable_) return false;
    if (rect->group->ignoresParents_) return true;
  }
  return true;
}

void CanvasGroup::OnEnable() {
  RectTransform::Need(Owner()).group = this;
  Canvas::Note(Owner());
  Selectable::RefreshBelow(Owner());
}

void CanvasGroup::OnDisable() {
  RectTransform& rect = RectTransform::Need(Owner());
  // Another group may have taken the place meanwhile; it stays.
  if (rect.group == this) rect.group = nullptr;
  Canvas::Note(Owner());
  Selectable::RefreshBelow(Owner());
}

}  // namespace engine
