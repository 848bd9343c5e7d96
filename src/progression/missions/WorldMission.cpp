#include "progression/missions/WorldMission.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

DESCRIBE(WorldMissionPlan::Config) {
  type.Field<&Config::type>("type");
  type.Field<&Config::prestigeIndex>("prestigeIndex");
}
DESCRIBE(WorldMissionPlan) {
  type.Field<&WorldMissionPlan::world>("world");
  type.Field<&WorldMissionPlan::config>("config");
}
DESCRIBE(WorldMission) {}

bool WorldMissionPlan::IsReached() const {
  return config.type == InfoType::Prestige && world->PrestigeIndex() >= config.prestigeIndex;
}
const engine::Type& WorldMissionPlan::MissionType() const { return engine::TypeOf<WorldMission>(); }

void WorldMissionPlan::Wakeup(MissionManager* manager) {
  AMissionPlan::Wakeup(manager);
  world->OnPrestiged.Set<&WorldMissionPlan::OnPrestiged>(this);
}
void WorldMissionPlan::Shutdown() { world->OnPrestiged.Remove<&WorldMissionPlan::OnPrestiged>(this); }
void WorldMissionPlan::OnPrestiged() {
  if (config.type == InfoType::Prestige) OnWorldChanged();
}

std::string WorldMission::ExtraDesc1() const {
  return engine::Format("World {0}", WorldPlan().world->Index());
}
std::string WorldMission::ExtraDesc2() const {
  const auto& [type, prestigeIndex] = WorldPlan().config;
  const auto* stage = WorldPlan().world->PrestigeBoost().Get(prestigeIndex);
  return stage && type == WorldMissionPlan::InfoType::Prestige ? stage->title() : AMission::ExtraDesc2();
}
void WorldMission::Setup() {
  static_cast<WorldMissionPlan*>(Plan())->OnWorldChanged.Set<&AMission::InvokeVariableChanged>(this);
}
void WorldMission::Shutdown() {
  static_cast<WorldMissionPlan*>(Plan())->OnWorldChanged.Remove<&AMission::InvokeVariableChanged>(this);
}
