#include "screens/supervisors/SupervisorOffers.h"

#include <algorithm>

#include "app/world/World.h"
#include "commerce/orders/Supervisor.h"
#include "commerce/orders/SupervisorManager.h"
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

bool AnybodyAwaitsStars(const Corvane::Idle::World& world) {
  const auto awaits = [&world](const Supervisor* one) {
    const bool comesSoon =
        !one->Unlocked() && one->UnlockCost() <= world.BizPoint();  // any chest may have his card
    return one->Available() && (one->CanSpendCards() || comesSoon) && IsNextLevelOpen(*one) && HasWork(*one);
  };
  const SupervisorManager* managers = world.SupervisorManager();
  return managers && std::ranges::any_of(managers->GetSupervisors(SupervisorType::Production), awaits);
}

}  // namespace SupervisorOffers
