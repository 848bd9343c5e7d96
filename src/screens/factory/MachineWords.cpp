#include "screens/factory/MachineWords.h"

#include "app/world/World.h"
#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "factory/machines/MachineData.h"
#include "model/idle/MachineParameters.h"
#include "ui/framework/T.h"

namespace {

/// The name of the factory with which it comes.
std::string FactoryOf(const MachineData& machine) {
  const Corvane::Idle::World& world = *machine.World();
  for (const auto& [one, prestige] : world.IndoorManager()->GetMachineUnlockPrestigeNeeded()) {
    const auto* factory = one == &machine ? world.PrestigeBoost().Get(prestige) : nullptr;
    if (factory) return factory->title();
  }
  return {};
}

}  // namespace

std::string MachineWords::Income(const MachineData& machine) {
  if (!machine.isUnlocked() && !machine.IsForSale()) return {};
  return "+" + (machine.parameters->ProcessEarning()->Value() * 60).ToString();
}

std::string MachineWords::Need(const MachineData& machine) {
  if (machine.isUnlocked()) return {};
  if (machine.RequiredNewFactory()) return T::Say("Manager/Require X", FactoryOf(machine));
  if (!machine.Group()->IsUnlocked()) return T::Say("Machine/You need to unlock previous machines");
  if (const MachineData* before = machine.Group()->NextLocked(); before && before != &machine) {
    return T::Say("Manager/Buy X", before->DisplayName());
  }
  return machine.Unlockable() ? std::string() : T::Say("General/Later");
}
