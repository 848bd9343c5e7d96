#include "app/world/WorldValueTrigger.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/Logger.h"

using Corvane::Idle::Universe;

DESCRIBE(WorldValueTrigger) {
  type.Property<&WorldValueTrigger::World>("World");
  type.Property<&WorldValueTrigger::WorldIndex>("WorldIndex");
  type.Property<&WorldValueTrigger::IsEventWorld>("IsEventWorld");
  type.Property<&WorldValueTrigger::IsMainWorld>("IsMainWorld");
  type.Property<&WorldValueTrigger::HasPrestigeUI>("HasPrestigeUI");
  type.Property<&WorldValueTrigger::HasMissionUI>("HasMissionUI");
  type.Property<&WorldValueTrigger::HasMissionUIMini>("HasMissionUIMini");
  type.Property<&WorldValueTrigger::HasNoAdsOffer>("HasNoAdsOffer");
}

void WorldValueTrigger::Setup() {
  Universe* universe = Universe::Instance();
  if (!universe) return Logger::Error<WorldValueTrigger>("No Universe");
  universe->OnWorldSwitched.Set<&WorldValueTrigger::OnWorldSwitched>(this);
  SetWorld(universe->Current());
}

void WorldValueTrigger::OnWorldSwitched() { SetWorld(Universe::Instance()->Current()); }

void WorldValueTrigger::SetWorld(Corvane::Idle::World* world) {
  world_ = world;
  TriggerAll();
}

void WorldValueTrigger::TriggerAll() {
  TriggerValueChangedAll();
  TriggerChanged(-1);
}

void WorldValueTrigger::TriggerValueChangedAll() {
  const int count = static_cast<int>(CategoryNames().size());
  for (int i = 0; i < count; ++i) TriggerValueChanged(i);
}

std::int32_t WorldValueTrigger::WorldIndex() const { return world_ ? world_->Index() : -1; }
bool WorldValueTrigger::IsEventWorld() const { return world_ && world_->IsEventWorld(); }

std::vector<std::string> WorldValueTrigger::CategoryNames() const {
  return {"WorldIndex", "IsEventWorld", "HasPrestigeUI", "HasMissionUI", "HasMissionUIMini", "HasNoAdsOffer"};
}

double WorldValueTrigger::GetCategoryValue(int category) const {
  switch (category) {
    case 0:
      return WorldIndex();
    case 1:
      return IsEventWorld();
    case 2:
      return HasPrestigeUI();
    case 3:
      return HasMissionUI();
    case 4:
      return HasMissionUIMini();
    case 5:
      return HasNoAdsOffer();
    default:
      return 0;
  }
}

std::string WorldValueTrigger::GetDescription(int category, double /*value*/) const {
  return engine::Format("{0}", GetCategoryValue(category));
}
