#include "model/idlekit/World.h"

#include "engine/content/Content.h"
#include "engine/reflect/Describe.h"
#include "engine/time/Clock.h"
#include "model/idlekit/Universe.h"
#include "utility/runtime/GUIDAttribute.h"

namespace ElbrinExtra::Idle {

DESCRIBE(ParametersBlueprintManager) {
  type.Field<&ParametersBlueprintManager::worldParams>("worldParams");
  type.Field<&ParametersBlueprintManager::shopParams>("shopParams");
  type.Field<&ParametersBlueprintManager::sectionParams>("sectionParams");
  type.Field<&ParametersBlueprintManager::cageParams>("cageParams");
}
DESCRIBE(WorldParameterPicker) {}
DESCRIBE(World) {
  type.Field<&World::guid>("guid").With<GUIDAttribute>();
  type.Field<&World::saveName>("saveName").With<engine::UniqueText>();
  type.Field<&World::parameterPicker>("parameterPicker");
}
DESCRIBE(World::PersistentData) {
  type.Field<&World::PersistentData::cash>("cash");
  type.Field<&World::PersistentData::lastActiveTime>("lastActiveTime");
}

ParametersBlueprintManager* ParametersBlueprintManager::Instance() {
  return engine::Content::Current().Get<ParametersBlueprintManager>("ParametersBlueprintManager");
}

ParametersBlueprint* WorldParameterPicker::Blueprint() const {
  const auto* manager = ParametersBlueprintManager::Instance();
  return manager ? manager->worldParams.Get() : nullptr;
}
ParameterPack* WorldParameterPicker::Pack() const {
  const Universe* universe = Universe::Active();
  const World* world = universe ? universe->CurrentWorld() : nullptr;
  return world ? world->Parameters().get() : nullptr;
}

void World::WakeUp(Idle::Universe* universe) {
  universe_ = universe;
  const ParametersBlueprint* blueprint = parameterPicker.Blueprint();
  parameters_ = blueprint ? blueprint->Create() : nullptr;
  cash_ = engine::Make<AnnouncedCurrency>("Idle.Cash");
}

void World::Load() { SavableUtils::Load(DataObjectSaver(saveName), *this); }
void World::Save() { SavableUtils::Save(DataObjectSaver(saveName), *this); }
void World::Deactivate() {
  Save();
  OnDeactivated();
}

std::shared_ptr<ISaveableData> World::GetSaveData() const {
  const auto record = engine::Make<PersistentData>();
  record->cash = Cash()->Value();
  record->lastActiveTime = engine::Clock::Current().UtcNow().ticks;
  return record;
}
void World::LoadFromSaveData(const std::shared_ptr<ISaveableData>& record) {
  const auto* own = SavableUtils::Expect<PersistentData>(*this, record);
  if (own) Cash()->SetValue(SavableUtils::Finite(own->cash));
}

}  // namespace ElbrinExtra::Idle
