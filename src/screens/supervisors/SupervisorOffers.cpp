#include "screens/supervisors/SupervisorOffers.h"

#include "commerce/orders/Supervisor.h"
#include "factory/machines/MachineData.h"

namespace SupervisorOffers {

bool IsNextLevelOpen(const Supervisor& supervisor) {
  return !supervisor.MaxUpgraded() && supervisor.upgradeConstraint->Meets(supervisor.CurrentLevel() + 1);
}
bool HasWork(const Supervisor& supervisor) {
  const MachineData* machine = supervisor.FindEquippedMachine();
  return !machine || machine->isUnlocked();
}
bool CanUnlock(const Supervisor& supervisor) {
  return !supervisor.Unlocked() && supervisor.Available() && supervisor.CanUpgradeLevel() &&
         IsNextLevelOpen(supervisor) && HasWork(supervisor);
}
bool CanUpgrade(const Supervisor& supervisor) {
  return supervisor.Unlocked() && supervisor.CanUpgradeLevel() && IsNextLevelOpen(supervisor);
}

}  // namespace SupervisorOffers
