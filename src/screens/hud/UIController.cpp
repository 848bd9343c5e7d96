#include "screens/hud/UIController.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/reflect/Describe.h"

DESCRIBE(UIController) {
  type.Field<&UIController::normalUIs>("normalUIs");
  type.Field<&UIController::firstPersonUIs>("firstPersonUIs");
  type.Method<&UIController::ToggleFirstPerson>("ToggleFirstPerson");
}

void UIController::ToggleFirstPerson(bool isFirstPerson) {
  isFirstPerson_ = isFirstPerson;
  for (const auto& group : normalUIs) ToggleCanvas(*group, !isFirstPerson);
  for (const auto& group : firstPersonUIs) ToggleCanvas(*group, isFirstPerson);
}

void UIController::ToggleCanvas(engine::CanvasGroup& group, bool on) {
  group.SetInteractable(on);
  group.SetBlocksHits(on);
  group.SetAlpha(on ? 1 : 0);
}

void UIController::OnEnable() {
  UniverseController::Happened().Set<&UIController::OnUniverse>(this);
  ToggleFirstPerson(isFirstPerson_);
}

void UIController::OnUniverse(UniverseController& universe, UniverseController::Moment moment) {
  if (moment == UniverseController::Moment::FirstPersonToggled) ToggleFirstPerson(universe.IsFirstPerson());
}
