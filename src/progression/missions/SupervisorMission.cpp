#include "progression/missions/SupervisorMission.h"

#include <algorithm>

#include "commerce/orders/Supervisor.h"
#include "engine/reflect/Describe.h"
#include "progression/missions/MissionManager.h"
#include "progression/missions/MissionManagerAddition.h"

DESCRIBE(SupervisorMissionPlan::Config) {
  type.Field<&Config::type>("type");
  type.Field<&Config::ownXLevelYCount>("ownXLevelYCount");
  type.Field<&Config::ownXLevelYLevel>("ownXLevelYLevel");
}
DESCRIBE(SupervisorMissionPlan) { type.Field<&SupervisorMissionPlan::config>("config"); }
DESCRIBE(SupervisorMission) {}

std::int32_t SupervisorMissionPlan::Count() const {
  if (!IsKnown()) return 0;
  const auto& all = Manager()->Addition()->AllSupervisors();
  return static_cast<std::int32_t>(std::count_if(all.begin(), all.end(), [this](const Supervisor* one) {
    return one->CurrentLevel() >= config.ownXLevelYLevel;
  }));
}
const engine::Type& SupervisorMissionPlan::MissionType() const { return engine::TypeOf<SupervisorMission>(); }

void SupervisorMissionPlan::Wakeup(MissionManager* manager) {
  AMissionPlan::Wakeup(manager);
  manager->Addition()->OnSupervisorUpgraded.Set<&SupervisorMissionPlan::OnSupervisorUpgraded>(this);
}
void SupervisorMissionPlan::Shutdown() {
  Manager()->Addition()->OnSupervisorUpgraded.Remove<&SupervisorMissionPlan::OnSupervisorUpgraded>(this);
}

std::string SupervisorMission::ExtraDesc1() const {
  const auto& config = SupervisorPlan().config;
  return config.type == SupervisorMissionPlan::SupType::OwnXLevelY ? std::to_string(config.ownXLevelYLevel)
                                                                   : AMission::ExtraDesc1();
}
void SupervisorMission::Setup() {
  auto* plan = static_cast<SupervisorMissionPlan*>(Plan());
  plan->OnSupervisorChanged.Set<&AMission::InvokeVariableChanged>(this);
}
void SupervisorMission::Shutdown() {
  auto* plan = static_cast<SupervisorMissionPlan*>(Plan());
  plan->OnSupervisorChanged.Remove<&AMission::InvokeVariableChanged>(this);
}
