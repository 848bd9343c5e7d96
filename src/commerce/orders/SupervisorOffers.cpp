#include "commerce/orders/SupervisorOffers.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "commerce/orders/Supervisor.h"
#include "commerce/orders/SupervisorManager.h"
#include "factory/machines/MachineData.h"
#include "model/idle/FactoryParameters.h"
#include "model/idle/MachineParameters.h"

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

namespace {

constexpr double kNoticeable = 0.01;  // part of the income

/// What his next level adds to the income, as a part of it. More room, or loads that nobody waits for, add
/// nothing.
double Gain(const Supervisor& one) {
  constexpr double kLegend = 0.2, kAwake = 0.1;
  if (!HasWork(one)) return 0;
  if (const MachineData* machine = one.FindEquippedMachine()) {
    const SecuredDouble all = one.World()->Parameters()->ProcessEarning()->Value();
    const SecuredDouble growth = one.NextLevelValue() / one.Value() - 1;
    return all > 0 ? double{machine->parameters->ProcessEarning()->Value() / all * growth} : 0;
  }
  if (one.SupervisorType() == SupervisorType::Legendary) return kLegend;
  const bool wakesDrivers = one.SupervisorType() == SupervisorType::Vehicle && !one.Unlocked();
  return wakesDrivers ? kAwake : 0;
}

/// Whoever looks after a machine is hired without a card.
bool HasCards(const Supervisor& one) {
  return one.CanSpendCards() || (!one.Unlocked() && one.FindEquippedMachine());
}
/// Nothing but stars can be missing for his next level.
bool TakesStars(const Supervisor& one) {
  return (one.Unlocked() || one.Available()) && IsNextLevelOpen(one) && HasCards(one) && HasWork(one);
}
bool CanBePaid(const Supervisor& one) { return one.EnoughCurrency() && TakesStars(one); }
bool CanSoonBePaid(const Supervisor& one) {
  return one.Price() <= one.World()->GetCurrency(one.currency) * 2 && TakesStars(one);
}

}  // namespace

bool IsBest(const Supervisor& supervisor) {
  if (!CanBePaid(supervisor)) return false;
  const double gain = Gain(supervisor);
  const auto bringsMore = [&supervisor, gain](const Supervisor* one) {
    if (one->SupervisorScope() != supervisor.SupervisorScope()) return false;
    // Somebody who brings twice as much is worth a short wait.
    return CanBePaid(*one) ? Gain(*one) > gain : CanSoonBePaid(*one) && Gain(*one) > 2 * gain;
  };
  return gain > kNoticeable &&
         std::ranges::none_of(WorldExtensions::GetAllSupervisors(*supervisor.World()), bringsMore);
}

Supervisor* FindBest(const Corvane::Idle::World& world) {
  const auto all = WorldExtensions::GetAllSupervisors(world);
  const auto found = std::ranges::find_if(all, [](const Supervisor* one) {
    return one->SupervisorScope() == SupervisorScope::Factory && IsBest(*one);
  });
  return found == all.end() ? nullptr : *found;
}

bool HasHired(const Corvane::Idle::World& world) {
  return std::ranges::any_of(WorldExtensions::GetAllSupervisors(world),
                             [](const Supervisor* one) { return one->CurrentLevel() > one->startLevel; });
}

bool AnybodyAwaitsStars(const Corvane::Idle::World& world) {
  const auto awaits = [](const Supervisor* one) { return TakesStars(*one) && Gain(*one) > kNoticeable; };
  const SupervisorManager* managers = world.SupervisorManager();
  return managers && (!HasHired(world) ||
                      std::ranges::any_of(managers->GetSupervisors(SupervisorType::Production), awaits) ||
                      FindBest(world));
}

}  // namespace SupervisorOffers
