#include "ui/framework/switches/Visibility.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace Corvane {

DESCRIBE(Visibility) {
  type.Field<&Visibility::conditions>("conditions");
  type.Field<&Visibility::applyCanvasGroup>("applyCanvasGroup");
  type.Field<&Visibility::applyLayoutElement>("applyLayoutElement");
  type.Field<&Visibility::applyOnEnable>("applyOnEnable");
  type.Field<&Visibility::onApplied>("onApplied");
  type.Method<&Visibility::Apply>("Apply");
}

void Visibility::Apply(bool visible) {
  if (auto* group = applyCanvasGroup ? Owner().Get<engine::CanvasGroup>() : nullptr) {
    group->SetAlpha(visible ? 1 : 0);
    group->SetInteractable(visible);
    group->SetBlocksHits(visible);
  }
  if (auto* element = applyLayoutElement ? Owner().Get<engine::LayoutElement>() : nullptr) {
    element->SetIgnoresLayout(!visible);
  }
  onApplied(visible);
}

void Visibility::OnEnable() {
  conditions->Setup();
  conditions->Changed.Set<&Visibility::OnConditionChanged>(this);
  if (applyOnEnable) Apply(conditions->MeetsOrEmpty());
}

void Visibility::OnDisable() {
  conditions->TearDown();
  conditions->Changed.Remove<&Visibility::OnConditionChanged>(this);
}

}  // namespace Corvane
