#include "model/idlekit/ALevelable.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/GUIDAttribute.h"

namespace ElbrinExtra::Idle {

DESCRIBE(ALevelable) {
  type.Field<&ALevelable::guid>("guid").With<GUIDAttribute>();
  type.Field<&ALevelable::levelUpCosts>("levelUpCosts");
  type.Field<&ALevelable::maxLevel>("maxLevel");
  type.Property<&ALevelable::Level>("Level");
}
DESCRIBE(ALevelable::PersistentData) { type.Field<&ALevelable::PersistentData::level>("level"); }

engine::Event<ALevelable*>& ALevelable::OnAnyLevelChanged() {
  struct Shared {
    engine::Event<ALevelable*> event;
  };
  return engine::Static<Shared>().event;
}

void ALevelable::SetLevel(std::int32_t level) {
  if (level == level_) return;
  level_ = level;
  OnMyLevelChanged();
  OnLevelChanged();
  OnAnyLevelChanged()(this);
}

std::int32_t ALevelable::LevelAfter(std::int32_t levelsUp) const {
  return static_cast<std::int32_t>(std::min<std::int64_t>(maxLevel, std::int64_t{level_} + levelsUp));
}
double ALevelable::GetLevelsUpCost(std::int32_t levelsUp) const {
  return levelUpCosts.GetCost(level_ + 1.0, LevelAfter(levelsUp));
}
void ALevelable::LevelUp(std::int32_t incre) {
  if (incre > 0) SetLevel(LevelAfter(incre));
}
void ALevelable::EditorSetLevel(std::int32_t i) { SetLevel(std::max(0, std::min(i, maxLevel))); }

}  // namespace ElbrinExtra::Idle
