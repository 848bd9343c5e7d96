#include "screens/hud/UITransitor_MainUI.h"

#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"

DESCRIBE(UITransitor_MainUI) {
  type.Field<&UITransitor_MainUI::transitions>("transitions");
  type.Field<&UITransitor_MainUI::besideWidePopups>("besideWidePopups");
  type.Property<&UITransitor_MainUI::IsSheetOrPopupShowing>("IsSheetOrPopupShowing");
}

void UITransitor_MainUI::OnFrame() {
  CommonUIValues::OnFrame();
  if (isWide_ == (engine::Screen::Current().Aspect() > 1)) return;
  isWide_ = !isWide_;
  AfterValueChanged();
}

void UITransitor_MainUI::AfterValueChanged() {
  for (const auto& part : transitions) part->ToggleAnimated(!IsSheetOrPopupShowing());
  if (besideWidePopups) besideWidePopups->ToggleAnimated(!(isWide_ && RecentlyHasPopup()));
}
