#include "model/idlekit/World.h"

#include "engine/reflect/Describe.h"
#include "engine/time/Clock.h"
#include "model/idlekit/Universe.h"
#include "utility/runtime/GUIDAttribute.h"

namespace ElbrinExtra::Idle {

DESCRIBE(World) {
  type.Field<&World::guid>("guid").With<GUIDAttribute>();
  type.Field<&World::saveName>("saveName").With<engine::UniqueText>();
  type.Field<&World::parameterPicker>("parameterPicker");
}
DESCRIBE(World::PersistentData) {
  type.Field<&World::PersistentData::cash>("cash");
  type.Field<&World::PersistentData::lastActiveTime>("lastActiveTime");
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
