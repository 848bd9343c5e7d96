#include "ui/framework/sheets/SheetTrigger.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/sheets/SheetController.h"

namespace Corvane {

DESCRIBE(SheetTrigger) {
  type.Field<&SheetTrigger::dataProvider>("dataProvider");
  type.Method<&SheetTrigger::Show>("Show");
}
DESCRIBE(SheetNavigator) {
  type.Property<&SheetNavigator::SheetData, &SheetNavigator::SetSheetData>("SheetData");
  type.Property<&SheetNavigator::HasData>("Enabled");
  type.Property<&SheetNavigator::Navigable>("Navigable");
}

std::shared_ptr<ISheetData> SheetTrigger::SheetData() const {
  auto* provider = dynamic_cast<ISheetDataProvider*>(dataProvider.Get());
  ISheetDataProvider* final = provider ? provider->FinalProvider() : nullptr;
  return final ? final->SheetData() : nullptr;
}

void SheetTrigger::Show() {
  const auto data = SheetData();
  if (auto* controller = SheetController::Instance(); controller && data) controller->Show(data);
}

void SheetNavigator::SetSheetData(const std::shared_ptr<ISheetData>& data) {
  sheetData_ = data;
  TriggerChanged(-1);
}

}  // namespace Corvane
