#include "app/world/WorldDataProvider.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/reflect/Describe.h"

using Corvane::Idle::Universe;

DESCRIBE(WorldDataProvider) { type.Property<&WorldDataProvider::World>("World"); }

void WorldDataProvider::SetWorld(Corvane::Idle::World* world) {
  if (world_) world_->OnChanged.Remove<&WorldDataProvider::OnWorldChanged>(this);
  world_ = world;
  if (world_) world_->OnChanged.Set<&WorldDataProvider::OnWorldChanged>(this);
  TriggerChanged(-1);
}

void WorldDataProvider::ResetWorld() {
  const Universe* universe = Universe::Instance();
  SetWorld(universe ? universe->Current() : nullptr);
}

void WorldDataProvider::OnWorldChanged(Corvane::Idle::World&, std::int32_t what) { TriggerChanged(what); }

const engine::Type* WorldDataProvider::GetDataType() const { return &engine::TypeOf<Corvane::Idle::World>(); }

engine::Value WorldDataProvider::GetData() const {
  if (world_) return world_;
  const Universe* universe = Universe::Instance();
  return universe ? universe->Current() : nullptr;
}

const std::vector<std::string>& WorldDataProvider::BindingFilters() const {
  static const std::vector<std::string> filters{"Gold", "Diamond", "Xp", "Level", "BizPoint", "Reputation"};
  return filters;
}

void WorldDataProvider::OnEnable() {
  ResetWorld();
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Set<&WorldDataProvider::ResetWorld>(this);
  }
}

void WorldDataProvider::OnDisable() {
  SetWorld(nullptr);
  if (Universe* universe = Universe::Instance()) {
    universe->OnWorldSwitched.Remove<&WorldDataProvider::ResetWorld>(this);
  }
}
