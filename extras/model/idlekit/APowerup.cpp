#include "model/idlekit/APowerup.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/GUIDAttribute.h"

namespace ElbrinExtra::Idle {

DESCRIBE(APowerup) {
  type.Field<&APowerup::guid>("guid").With<GUIDAttribute>();
  type.Field<&APowerup::defaultDuration>("defaultDuration");
  type.Property<&APowerup::Duration>("Duration");
  type.Property<&APowerup::IsActive>("IsActive");
  type.Method<&APowerup::Activate>("Activate");
  type.Method<&APowerup::Deactivate>("Deactivate");
}
DESCRIBE(APowerup::PersistentData) {
  type.Field<&APowerup::PersistentData::active>("active");
  type.Field<&APowerup::PersistentData::duration>("duration");
}

namespace {
struct PowerupEvents {
  engine::Event<APowerup*> durationChanged, activeChanged;
};
}  // namespace

engine::Event<APowerup*>& APowerup::OnAnyDurationChanged() {
  return engine::Static<PowerupEvents>().durationChanged;
}
engine::Event<APowerup*>& APowerup::OnAnyActiveChanged() {
  return engine::Static<PowerupEvents>().activeChanged;
}

void APowerup::SetDuration(float seconds) {
  seconds = std::max(0.f, seconds);
  if (seconds == duration_) return;
  duration_ = seconds;
  OnMyDurationChanged();
  OnDurationChanged();
  OnAnyDurationChanged()(this);
}
void APowerup::SetIsActive(bool active) {
  if (active == isActive_) return;
  isActive_ = active;
  OnMyActiveChanged();
  OnActiveChanged();
  OnAnyActiveChanged()(this);
}

void APowerup::AddDuration(float seconds) {
  if (seconds > 0) SetDuration(duration_ + seconds);
}
void APowerup::UseDuration(float seconds) {
  if (seconds > 0) SetDuration(duration_ - seconds);
}

void APowerup::WriteSaveData(PersistentData& record) const {
  record.active = isActive_;
  record.duration = duration_;
}
void APowerup::ReadSaveData(const PersistentData& record) {
  SetIsActive(record.active);
  SetDuration(static_cast<float>(SavableUtils::Finite(record.duration)));
}

}  // namespace ElbrinExtra::Idle
