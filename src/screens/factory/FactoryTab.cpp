#include "screens/factory/FactoryTab.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Upgradable.h"
#include "screens/factory/TransporterSheet.h"
#include "ui/framework/sheets/SheetController.h"

using Corvane::SheetController;
using Corvane::TransporterSheet;
using Corvane::TransporterSheetData;

DESCRIBE(FactoryTab) {
  type.Field<&FactoryTab::on>("on");
  type.Field<&FactoryTab::off>("off");
  type.Field<&FactoryTab::badge>("badge");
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

bool CanPay() {
  if (!Factory()) return false;
  const Corvane::Idle::World& world = *Corvane::Idle::Universe::CurrentWorld();
  const auto machines = TransporterSheet::ForSale();
  const auto upgrades = TransporterSheet::Upgrades({Factory()->vehicleGroupDatas, nullptr});
  return std::any_of(machines.begin(), machines.end(),
                     [&world](const auto* one) { return one->unlockCost <= world.Gold(); }) ||
         std::any_of(upgrades.begin(), upgrades.end(),
                     [&world](const auto* one) { return one->CanUpgrade(world.GetCurrency(one->currency)); });
}

}  // namespace

void FactoryTab::Press() {
  if (IsOpen()) return SheetController::Instance()->Dismiss(true);
  if (Factory()) SheetController::Instance()->Show(Factory()->SheetData());
}

void FactoryTab::OnFrame() {
  on->SetActive(IsOpen());
  off->SetActive(!IsOpen());
}

engine::Routine FactoryTab::RefreshBadge() {
  for (;;) {
    badge->SetActive(CanPay());
    co_await engine::Seconds(0.5f);
  }
}
