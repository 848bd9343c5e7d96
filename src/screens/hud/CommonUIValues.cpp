#include "screens/hud/CommonUIValues.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/popups/PopupController.h"
#include "ui/framework/sheets/SheetController.h"

using Corvane::PopupController;
using Corvane::SheetController;

DESCRIBE(CommonUIValues) {
  type.Property<&CommonUIValues::RecentlyHasPopup>("RecentlyHasPopup");
  type.Property<&CommonUIValues::InstantHasPopup>("InstantHasPopup");
  type.Property<&CommonUIValues::InstantHasSheet>("InstantHasSheet");
}

bool CommonUIValues::InstantHasPopup() const {
  return popups_ && popups_->Container() && popups_->Container()->Current();
}
bool CommonUIValues::InstantHasSheet() const { return sheets_ && sheets_->Showing(); }

double CommonUIValues::GetCategoryValue(int category) const {
  return (category == kPopups && recentlyHasPopup_) || (category == kSheets && InstantHasSheet()) ? 1 : 0;
}

void CommonUIValues::OnDisable() {
  Watch(static_cast<PopupController*>(nullptr));
  Watch(static_cast<SheetController*>(nullptr));
}

void CommonUIValues::OnFrame() {
  Watch();
  CheckPopups();
}

void CommonUIValues::OnLate() {
  if (!recentlyHasPopup_ || InstantHasPopup()) return;
  recentlyHasPopup_ = false;
  Raise(kPopups);
}

void CommonUIValues::Watch() {
  Watch(PopupController::Instance());
  Watch(SheetController::Instance());
}

void CommonUIValues::Watch(PopupController* controller) {
  if (popups_.Get() == controller) return;
  if (popups_) {
    popups_->events.onBeginShow.Remove<&CommonUIValues::OnPopupEvent>(this);
    popups_->events.onDismissed.Remove<&CommonUIValues::OnPopupEvent>(this);
  }
  popups_ = controller;
  if (!controller) return;
  controller->events.onBeginShow.Set<&CommonUIValues::OnPopupEvent>(this);
  controller->events.onDismissed.Set<&CommonUIValues::OnPopupEvent>(this);
}

void CommonUIValues::Watch(SheetController* controller) {
  if (sheets_.Get() == controller) return;
  if (sheets_) {
    sheets_->OnShow.Remove<&CommonUIValues::OnSheetShown>(this);
    sheets_->OnDismiss.Remove<&CommonUIValues::OnSheetDismissed>(this);
  }
  sheets_ = controller;
  if (!controller) return;
  controller->OnShow.Set<&CommonUIValues::OnSheetShown>(this);
  controller->OnDismiss.Set<&CommonUIValues::OnSheetDismissed>(this);
}

void CommonUIValues::CheckPopups() {
  if (recentlyHasPopup_ || !InstantHasPopup()) return;
  recentlyHasPopup_ = true;
  Raise(kPopups);
}

void CommonUIValues::Raise(Category category) {
  ValueChanged(category, GetCategoryValue(category));
  AfterValueChanged();
}
