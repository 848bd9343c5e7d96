#include "app/view/BesideSheet.h"

#include "app/view/SheetTriggerBox.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/sheets/SheetController.h"

DESCRIBE(BesideSheet) {}

void BesideSheet::OnPointerClick(const engine::PointerEvent& event) {
  auto& sheets = *Corvane::SheetController::Instance();
  const Corvane::SheetDynamic* shown = sheets.CurrentSheet();
  auto* box = dynamic_cast<SheetTriggerBox*>(MouseClickBox::At(event.position));
  const auto data = box && box->Provider() ? box->Provider()->SheetData() : nullptr;
  if (shown && data && data->Identifier() != shown->Data->Identifier()) {
    box->ProcessTapped();
  } else {
    sheets.Dismiss(true);
  }
}
