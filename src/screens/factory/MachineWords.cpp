#include "screens/factory/MachineWords.h"

#include "factory/machines/IMachineGroupData.h"
#include "factory/machines/MachineData.h"
#include "model/idle/MachineParameters.h"
#include "ui/framework/Keys.h"
#include "ui/framework/ScriptableCondition.h"
#include "ui/framework/T.h"

using Corvane::Keys;

std::string MachineWords::Income(const MachineData& machine) {
  return "+" + (machine.parameters->ProcessEarning()->Value() * 60).ToString();
}

std::string MachineWords::Need(const MachineData& machine) {
  if (machine.isUnlocked()) return {};
  if (machine.RequiredNewFactory()) return T::Say(Keys::Machine_You_need_to_buy_new_factory);
  if (!machine.Group()->IsUnlocked()) return T::Say(Keys::Machine_You_need_to_unlock_previous_machines);
  if (const MachineData* before = machine.Group()->NextLocked(); before && before != &machine) {
    return T::Say(Keys::Manager_Buy_X, before->DisplayName());
  }
  return machine.Unlockable() ? std::string() : machine.unlockCondition->Description();
}
