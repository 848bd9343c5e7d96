#include "factory/machines/MachineSheetData.h"

#include "app/world/WorldExtensions.h"
#include "commerce/orders/Supervisor.h"
#include "engine/reflect/Describe.h"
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
IMachineGroupData* MachineSheetData::Group() const { return MachineData()->Group(); }
Idle::Upgradable* MachineSheetData::ValueUpgrade() const { return MachineData()->valueMultUpgrade.Get(); }
Idle::Upgradable* MachineSheetData::SpeedUpgrade() const {
  return MachineData()->processDurationUpgrade.Get();
}
Supervisor* MachineSheetData::Supervisor() const { return MachineData()->Supervisor(); }

std::shared_ptr<::MachineUnlocker> MachineSheetData::MachineUnlocker() const {
  return engine::Make<::MachineUnlocker>(*MachineData());
}

SecuredDouble MachineSheetData::CurrentProcessGoldValue() const {
  return MachineData()->ProcessGoldMultiplier() * WorldExtensions::GetBaseLogValue(*MachineData()->World());
}

Idle::IParameter* MachineSheetData::AverageEarning() const { return MachineData()->parameters->Earning(); }
Idle::IParameter* MachineSheetData::AverageProcessEarning() const {
  return MachineData()->parameters->ProcessEarning();
}
Idle::IParameter* MachineSheetData::GoldMultiplier() const {
  return MachineData()->parameters->GoldMultiplier();
}

std::shared_ptr<ISubViewListData> MachineSheetData::SubViewListData() const {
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
  if (::MachineData* next = MachineData()->Next()) return SheetOf(next);
  const MachineChainData* chain = Group() ? Group()->Next() : nullptr;
  return chain ? SheetOf(chain->First()) : nullptr;
}

std::shared_ptr<ISheetData> MachineSheetData::Previous() const {
  if (::MachineData* previous = MachineData()->Previous()) return SheetOf(previous);
  const MachineChainData* chain = Group() ? Group()->Previous() : nullptr;
  return chain ? SheetOf(chain->LastNavigable()) : nullptr;
}

std::string MachineSheetData::DisplayName() const { return MachineData()->ShortDisplayName(); }

bool MachineSheetData::Navigable() const {
  const ::MachineData* data = MachineData();
  return (data->IsActive() || data->ShowGroundConditionMet()) && data->Unlockable();
}

std::vector<ICondition*> MachineSheetData::NavigableConditions() const {
  std::vector<ICondition*> conditions;
  for (const auto& one : {MachineData()->unlockCondition, MachineData()->showGroundCondition}) {
    if (one) conditions.push_back(one.Get());
  }
  return conditions;
}

}  // namespace Corvane
