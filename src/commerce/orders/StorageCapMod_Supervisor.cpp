#include "commerce/orders/StorageCapMod_Supervisor.h"

#include <algorithm>
#include <cmath>

#include "app/world/World.h"
#include "commerce/orders/StorageSupervisor.h"
#include "commerce/orders/SupervisorManager.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/AStorageData.h"
#include "services/persistence/PersistentDataHelper.h"

DESCRIBE(StorageCapMod_Supervisor) {
  type.Field<&StorageCapMod_Supervisor::multiplyOf>("multiplyOf");
  type.Field<&StorageCapMod_Supervisor::preEquipSupervisor>("preEquipSupervisor");
}

void StorageCapMod_Supervisor::SetSupervisor(StorageSupervisor* supervisor) {
  SetSupervisorSilent(supervisor);
  Refresh();
}

void StorageCapMod_Supervisor::SetSupervisorSilent(StorageSupervisor* supervisor) {
  if (supervisor_) supervisor_->OnChanged.Remove<&StorageCapMod_Supervisor::OnSupervisorChanged>(this);
  supervisor_ = supervisor;
  if (supervisor) supervisor->OnChanged.Set<&StorageCapMod_Supervisor::OnSupervisorChanged>(this);
}

float StorageCapMod_Supervisor::MaxCapacity() const {
  return supervisor_ ? supervisor_->MaxCapacity().AsFloat() : -1;
}
float StorageCapMod_Supervisor::CalculateCapacity() const {
  return supervisor_ ? supervisor_->Capacity().AsFloat() : -1;
}

void StorageCapMod_Supervisor::ApplyCapacity(float capacity) {
  if (!Target()) return;
  const std::vector<AStorageData*> storages = Target()->AStorageDatas();
  if (capacity < 0) {
    for (AStorageData* storage : storages) storage->ClearDynamicCapacity();
    return;
  }
  const auto count = static_cast<float>(storages.size());
  const float share = capacity / count;
  const float base = multiplyOf > 0 ? std::floor(share / multiplyOf) * multiplyOf : share;
  float rest = (share - base) * count;
  for (AStorageData* storage : storages) {
    const float extra = std::min(rest, std::max(0.0f, multiplyOf));
    storage->SetDynamicCapacity(base + extra);
    rest -= extra;
  }
}

void StorageCapMod_Supervisor::Wakeup(Corvane::Idle::World* world) {
  AStorageCapacityModifier::Wakeup(world);
  SetSupervisorSilent(preEquipSupervisor.Get());
}

void StorageCapMod_Supervisor::Begin() {
  if (!supervisor_) SetSupervisorSilent(preEquipSupervisor.Get());
  AStorageCapacityModifier::Begin();
}

void StorageCapMod_Supervisor::SavePersistentData(Corvane::PersistentData& data) {
  data.Set("SupervisorID",
           supervisor_ ? Corvane::PersistentValue(supervisor_->id) : Corvane::PersistentValue());
}
void StorageCapMod_Supervisor::LoadPersistentData(Corvane::PersistentData& data) {
  const std::string id = PersistentDataHelper::ReadText(data, "SupervisorID");
  const SupervisorManager* supervisors = World() ? World()->SupervisorManager() : nullptr;
  ::Supervisor* found = supervisors ? supervisors->FindSupervisor(id) : nullptr;
  SetSupervisorSilent(dynamic_cast<StorageSupervisor*>(found));
}
