#include "screens/hud/UITransitor_MainUI.h"

#include "engine/reflect/Describe.h"

DESCRIBE(UITransitor_MainUI) {
  type.Field<&UITransitor_MainUI::transitions>("transitions");
  type.Property<&UITransitor_MainUI::IsSheetOrPopupShowing>("IsSheetOrPopupShowing");
}

void UITransitor_MainUI::AfterValueChanged() {
  for (const auto& part : transitions) part->ToggleAnimated(!IsSheetOrPopupShowing());
}
