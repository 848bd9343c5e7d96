#include "screens/factory/FactoryTab.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/canvas/EventSystem.h"
#include "factory/machines/IndoorManager.h"
#include "outdoor/OutdoorSheetData.h"
#include "ui/framework/sheets/SheetController.h"

using Corvane::SheetController;
using Corvane::TransporterSheetData;

DESCRIBE(FactoryTab) {
  type.Field<&FactoryTab::on>("on");
  type.Field<&FactoryTab::off>("off");
  type.Method<&FactoryTab::Press>("Press");
}

namespace {

IndoorManager* Factory() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  return world ? world->IndoorManager() : nullptr;
}

bool IsOpen() {
  const SheetController* sheets = SheetController::Instance();
  return sheets && sheets->Showing() &&
         dynamic_cast<const TransporterSheetData*>(sheets->CurrentSheet()->Data.get());
}

}  // namespace

void FactoryTab::Press() {
  engine::EventSystem::Current().ExchangePressed();  // it closes what it has opened
  if (IsOpen()) return SheetController::Instance()->Dismiss(true);
  if (Factory()) SheetController::Instance()->Show(Factory()->SheetData());
}

void FactoryTab::OnFrame() {
  on->SetActive(IsOpen());
  off->SetActive(!IsOpen());
}
