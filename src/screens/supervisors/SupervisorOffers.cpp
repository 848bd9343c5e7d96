#include "screens/supervisors/SupervisorOffers.h"

#include "commerce/orders/Supervisor.h"

namespace SupervisorOffers {

bool IsNextLevelOpen(const Supervisor& supervisor) {
  return !supervisor.MaxUpgraded() && supervisor.upgradeConstraint->Meets(supervisor.CurrentLevel() + 1);
}
bool CanUnlock(const Supervisor& supervisor) {
  return !supervisor.Unlocked() && supervisor.Available() && supervisor.CanUpgradeLevel() &&
         IsNextLevelOpen(supervisor);
}
bool CanUpgrade(const Supervisor& supervisor) {
  return supervisor.Unlocked() && supervisor.CanUpgradeLevel() && IsNextLevelOpen(supervisor);
}

}  // namespace SupervisorOffers
