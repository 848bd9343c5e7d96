#include "factory/machines/MachineSheetData.h"

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "commerce/orders/Supervisor.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/Machine.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGroupData.h"
#include "factory/machines/MachineUnlocker.h"
#include "model/idle/MachineParameters.h"
#include "model/idle/Upgradable.h"
#include "ui/framework/ScriptableCondition.h"
#include "ui/framework/SubViewList.h"

namespace Corvane {

DESCRIBE(MachineSheetData) {
  type.Property<&MachineSheetData::Machine>("Machine");
  type.Property<&MachineSheetData::MachineData>("MachineData");
  type.Property<&MachineSheetData::ValueUpgrade>("ValueUpgrade");
  type.Property<&MachineSheetData::SpeedUpgrade>("SpeedUpgrade");
  type.Property<&MachineSheetData::MachineUnlocker>("MachineUnlocker");
  type.Property<&MachineSheetData::CurrentProcessGoldValue>("CurrentProcessGoldValue");
  type.Property<&MachineSheetData::AverageEarning>("AverageEarning");
  type.Property<&MachineSheetData::AverageProcessEarning>("AverageProcessEarning");
  type.Property<&MachineSheetData::GoldMultiplier>("GoldMultiplier");
  type.Property<&MachineSheetData::SubViewListData>("SubViewListData");
  type.Property<&MachineSheetData::Supervisor>("Supervisor");
}
DESCRIBE(PeelingSheetData) {}

MachineSheetData::MachineSheetData(::Machine& machine) : machine_(&machine) { SetIdentifier(&machine); }

::MachineData* MachineSheetData::MachineData() const { return machine_ ? machine_->MachineData() : nullptr; }
IMachineGroupData* MachineSheetData::Group() const {
  return MachineData() ? MachineData()->Group() : nullptr;
}
Idle::Upgradable* MachineSheetData::ValueUpgrade() const {
  return MachineData() ? MachineData()->valueMultUpgrade.Get() : nullptr;
}
Idle::Upgradable* MachineSheetData::SpeedUpgrade() const {
  return MachineData() ? MachineData()->processDurationUpgrade.Get() : nullptr;
}
Supervisor* MachineSheetData::Supervisor() const {
  return MachineData() ? MachineData()->Supervisor() : nullptr;
}

std::shared_ptr<::MachineUnlocker> MachineSheetData::MachineUnlocker() const {
  return MachineData() ? engine::Make<::MachineUnlocker>(*MachineData()) : nullptr;
}

SecuredDouble MachineSheetData::CurrentProcessGoldValue() const {
  if (!MachineData()) return 0;
  return MachineData()->ProcessGoldMultiplier() * WorldExtensions::GetBaseLogValue(*MachineData()->World());
}

MachineParameters* MachineSheetData::Parameters() const {
  return MachineData() ? MachineData()->parameters.Get() : nullptr;
}
Idle::IParameter* MachineSheetData::AverageEarning() const {
  return Parameters() ? Parameters()->Earning() : nullptr;
}
Idle::IParameter* MachineSheetData::AverageProcessEarning() const {
  return Parameters() ? Parameters()->ProcessEarning() : nullptr;
}
Idle::IParameter* MachineSheetData::GoldMultiplier() const {
  return Parameters() ? Parameters()->GoldMultiplier() : nullptr;
}

std::shared_ptr<ISubViewListData> MachineSheetData::SubViewListData() const {
  if (!Group()) return nullptr;
  return engine::Make<SimpleSubViewListData<::MachineData>>(Group()->MachineDatas());
}

// ---- neighbours

namespace {
std::shared_ptr<ISheetData> SheetOf(::MachineData* machine) {
  ISheetDataProvider* provider = machine ? machine->SheetDataProvider() : nullptr;
  return provider ? provider->SheetData() : nullptr;
}
}  // namespace

std::shared_ptr<ISheetData> MachineSheetData::Next() const {
  if (::MachineData* next = MachineData() ? MachineData()->Next() : nullptr) return SheetOf(next);
  const MachineChainData* chain = Group() ? Group()->Next() : nullptr;
  return chain ? SheetOf(chain->First()) : nullptr;
}

std::shared_ptr<ISheetData> MachineSheetData::Previous() const {
  if (::MachineData* previous = MachineData() ? MachineData()->Previous() : nullptr) return SheetOf(previous);
  const MachineChainData* chain = Group() ? Group()->Previous() : nullptr;
  return chain ? SheetOf(chain->LastNavigable()) : nullptr;
}

std::string MachineSheetData::DisplayName() const {
  return MachineData() ? MachineData()->ShortDisplayName() : std::string();
}

bool MachineSheetData::Navigable() const {
  const ::MachineData* data = MachineData();
  return data && (data->IsActive() || data->ShowGroundConditionMet()) && data->Unlockable();
}

/// Whenever a machine can be had, all of them get other neighbours.
std::vector<ICondition*> MachineSheetData::NavigableConditions() const {
  std::vector<ICondition*> conditions;
  const IndoorManager* factory = MachineData() ? MachineData()->World()->IndoorManager() : nullptr;
  if (!factory) return conditions;
  for (const ::MachineData* machine : factory->MainMachines()) {
    for (const auto& one : {machine->unlockCondition, machine->showGroundCondition}) {
      if (one) conditions.push_back(one.Get());
    }
  }
  return conditions;
}

}  // namespace Corvane
