#include "app/view/SheetFrame.h"

#include "app/view/SheetTriggerBox.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/sheets/SheetController.h"

using Corvane::SheetController;

DESCRIBE(SheetFrame) {
  type.Field<&SheetFrame::sheetDataProvider>("sheetDataProvider");
  type.Field<&SheetFrame::frame>("frame");
}

void SheetFrame::OnEnable() {
  auto* sheets = SheetController::Instance();
  if (!sheets) return;
  sheets->OnShow.Set<&SheetFrame::OnSheetShown>(this);
  sheets->OnDismiss.Set<&SheetFrame::OnSheetDismissed>(this);
  sheets->Showing() ? OnSheetShown(*sheets->CurrentSheet()->Data) : OnSheetDismissed();
}

void SheetFrame::OnDisable() {
  auto* sheets = SheetController::Instance();
  if (!sheets) return;
  sheets->OnShow.Remove<&SheetFrame::OnSheetShown>(this);
  sheets->OnDismiss.Remove<&SheetFrame::OnSheetDismissed>(this);
}

void SheetFrame::OnSheetShown(Corvane::ISheetData& sheet) {
  auto* provider = SheetTriggerBox::ProviderOf(Owner(), sheetDataProvider.Get());
  const auto own = provider ? provider->SheetData() : nullptr;
  isMeant_ = own && own->Identifier() == sheet.Identifier();
  OnFrame();
}

void SheetFrame::OnSheetDismissed() {
  isMeant_ = false;
  OnFrame();
}

void SheetFrame::OnFrame() { frame->SetActive(isMeant_ && HasContent()); }
