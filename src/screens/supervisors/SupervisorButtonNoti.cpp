#include "screens/supervisors/SupervisorButtonNoti.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "commerce/orders/SupervisorManager.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/MachineData.h"

DESCRIBE(SupervisorButtonNoti) {
  type.Field<&SupervisorButtonNoti::supervisorTypes>("supervisorTypes");
  type.Field<&SupervisorButtonNoti::SupervisorScope>("SupervisorScope");
  type.Property<&SupervisorButtonNoti::HasSupervisors>("HasSupervisors");
  type.Property<&SupervisorButtonNoti::CanUnlockAny>("CanUnlockAny");
  type.Property<&SupervisorButtonNoti::CanUpgradeAny>("CanUpgradeAny");
  type.Property<&SupervisorButtonNoti::ShouldShowNoti>("ShouldShowNoti");
}

bool SupervisorButtonNoti::CanUnlockAny() const {
  return std::any_of(supervisors_.begin(), supervisors_.end(),
                     [](const Supervisor* one) { return !one->Unlocked() && one->CanUnlockOrUpgrade(); });
}
bool SupervisorButtonNoti::CanUpgradeAny() const {
  return std::any_of(supervisors_.begin(), supervisors_.end(),
                     [](const Supervisor* one) { return one->Unlocked() && one->CanUnlockOrUpgrade(); });
}

void SupervisorButtonNoti::OnWorldSet() {
  supervisors_.clear();
  machines_.clear();
  if (!World()) return;
  machines_ = WorldExtensions::GetAllMachines(*World());
  if (!World()->SupervisorManager()) return;
  supervisors_ = World()->SupervisorManager()->GetSupervisors(supervisorTypes);
  std::erase_if(supervisors_,
                [this](const Supervisor* one) { return one->SupervisorScope() != SupervisorScope; });
}

void SupervisorButtonNoti::ResetListeners(bool remove, bool add) {
  using Self = SupervisorButtonNoti;
  AUINotification::ResetListeners(remove, add);
  if (!World()) return;
  Connect<&Self::OnWorldChanged>(World()->OnChanged, this, remove, add);
  for (Supervisor* one : supervisors_) {
    Connect<&Self::RebindAll>(one->OnCanSpendCardChanged, this, remove, add);
    Connect<&Self::RebindAll>(one->OnUnlocked, this, remove, add);
  }
  for (MachineData* one : machines_) Connect<&Self::RebindAll>(one->OnUnlockChanged, this, remove, add);
}
