#include "screens/tutorial/TutorialUIValues.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/popups/PopupController.h"
#include "ui/framework/sheets/SheetController.h"
#include "utility/runtime/Updater.h"

using ElbrinExtra::Updater;
using ElbrinExtra::UpdateType;

DESCRIBE(TutorialUIValues) {}

bool TutorialUIValues::InstantHasPopup() const {
  return popups_ && popups_->Container() && popups_->Container()->Current();
}

double TutorialUIValues::GetCategoryValue(int category) const {
  switch (category) {
    case kPopupsShowing:
      return recentlyHasPopup_;
    case kSheetsShowing:
      return sheets_ && sheets_->CurrentSheet();
    default:
      return 0;
  }
}

void TutorialUIValues::OnEnable() {
  Updater::Register(this, UpdateType::Normal | UpdateType::Late);
  BindControllers();
}

void TutorialUIValues::OnDisable() {
  Bind(static_cast<Corvane::AbstractPopupController*>(nullptr));
  Bind(static_cast<Corvane::SheetController*>(nullptr));
  Updater::Unregister(this, UpdateType::Normal | UpdateType::Late);
}

void TutorialUIValues::BindControllers() {
  Bind(Corvane::PopupController::Instance());
  Bind(Corvane::SheetController::Instance());
}

void TutorialUIValues::Bind(Corvane::AbstractPopupController* popups) {
  if (popups_.Get() == popups) return;
  if (popups_) {
    popups_->events.onBeginShow.Remove<&TutorialUIValues::OnPopupEvent>(this);
    popups_->events.onDismissed.Remove<&TutorialUIValues::OnPopupEvent>(this);
  }
  popups_ = popups;
  if (!popups) return;
  popups->events.onBeginShow.Set<&TutorialUIValues::OnPopupEvent>(this);
  popups->events.onDismissed.Set<&TutorialUIValues::OnPopupEvent>(this);
}

void TutorialUIValues::Bind(Corvane::SheetController* sheets) {
  if (sheets_.Get() == sheets) return;
  if (sheets_) {
    sheets_->OnShow.Remove<&TutorialUIValues::OnSheetShow>(this);
    sheets_->OnDismiss.Remove<&TutorialUIValues::OnSheetsChanged>(this);
  }
  sheets_ = sheets;
  if (!sheets) return;
  sheets->OnShow.Set<&TutorialUIValues::OnSheetShow>(this);
  sheets->OnDismiss.Set<&TutorialUIValues::OnSheetsChanged>(this);
}

void TutorialUIValues::SetHasPopup(bool has) {
  recentlyHasPopup_ = has;
  ValueChanged(kPopupsShowing, has);
}

void TutorialUIValues::CheckPopup() {
  if (!recentlyHasPopup_ && InstantHasPopup()) SetHasPopup(true);
}

void TutorialUIValues::DoUpdate(float, UpdateType updateType, bool) {
  if (updateType == UpdateType::Late) {
    if (recentlyHasPopup_ && !InstantHasPopup()) SetHasPopup(false);
    return;
  }
  BindControllers();
  CheckPopup();
}
