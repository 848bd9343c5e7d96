#include "progression/missions/MachineMission.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/MachineData.h"
#include "model/idle/Upgradable.h"

DESCRIBE(MachineMissionPlan::Config) {
  type.Field<&Config::type>("type");
  type.Field<&Config::level>("level");
  type.Field<&Config::evolveIndex>("evolveIndex");
}
DESCRIBE(MachineMissionPlan) {
  type.Field<&MachineMissionPlan::machine>("machine");
  type.Field<&MachineMissionPlan::config>("config");
}
DESCRIBE(MachineMission) {}

std::int32_t MachineMissionPlan::Measure() const {
  if (!machine->IsActive()) return 0;
  switch (config.type) {
    case InfoType::Unlock:
      return 1;
    case InfoType::Level:
      return machine->valueMultUpgrade->CurrentLevel();
    case InfoType::Evolve:
      return machine->EvolveIndex() + 1;
  }
  return 0;
}

std::int32_t MachineMissionPlan::Target() const {
  switch (config.type) {
    case InfoType::Level:
      return config.level;
    case InfoType::Evolve:
      return config.evolveIndex + 1;
    default:
      return 1;
  }
}

const engine::Type& MachineMissionPlan::MissionType() const { return engine::TypeOf<MachineMission>(); }

void MachineMissionPlan::Wakeup(MissionManager* manager) {
  AMissionPlan::Wakeup(manager);
  machine->ValueChanged.Set<&MachineMissionPlan::OnMachineValueChanged>(this);
}
void MachineMissionPlan::Shutdown() {
  machine->ValueChanged.Remove<&MachineMissionPlan::OnMachineValueChanged>(this);
}

/// Not with each log that goes in or out.
void MachineMissionPlan::OnMachineValueChanged(int category, double) {
  constexpr int kPushedCount = 1, kPoppedCount = 2;
  if (category != kPushedCount && category != kPoppedCount) OnMachineChanged();
}

std::string MachineMission::ExtraDesc1() const { return MachinePlan().machine->ShortDisplayName(); }
void MachineMission::Setup() {
  static_cast<MachineMissionPlan*>(Plan())->OnMachineChanged.Set<&AMission::InvokeVariableChanged>(this);
}
void MachineMission::Shutdown() {
  static_cast<MachineMissionPlan*>(Plan())->OnMachineChanged.Remove<&AMission::InvokeVariableChanged>(this);
}
