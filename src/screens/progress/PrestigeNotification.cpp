#include "screens/progress/PrestigeNotification.h"

#include "app/world/World.h"
#include "engine/platform/Preferences.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;

DESCRIBE(PrestigeNotification) {
  type.Property<&PrestigeNotification::ShowNoti>("ShowNoti");
  type.Property<&PrestigeNotification::IsNews>("IsNews");
  type.Property<&PrestigeNotification::FactoryNumber>("FactoryNumber");
  type.Property<&PrestigeNotification::FactoryName>("FactoryName");
}

namespace {
std::string SeenKey(const Corvane::Idle::World& world) {
  return engine::Format("SeenFactory{0}", world.Index());
}
}  // namespace

bool PrestigeNotification::IsNews() const {
  return showNoti_ &&
         engine::Preferences::Current().GetInt(SeenKey(*World())) != World()->PrestigeIndex() + 1;
}

void PrestigeNotification::Look(const Corvane::Idle::World& world) {
  if (!world.CanPayPrestige()) return;
  engine::Preferences::Current().SetInt(SeenKey(world), world.PrestigeIndex() + 1);
}

std::int32_t PrestigeNotification::FactoryNumber() const {
  return World() ? World()->PrestigeIndex() + 1 : 1;
}

std::string PrestigeNotification::FactoryName() const {
  const auto* info = World() ? World()->CurrentPrestigeInfo() : nullptr;
  return info ? info->title() : "";
}

void PrestigeNotification::RefreshNoti() { showNoti_ = World() && World()->CanPayPrestige(); }

void PrestigeNotification::OnMoneyChanged(EventType /*event*/, const engine::Value& /*data*/) {
  RefreshNoti();
  RebindAll();
}

void PrestigeNotification::ResetListeners(bool remove, bool add) {
  AUINotification::ResetListeners(remove, add);
  EventDispatcher& bus = EventDispatcher::Instance();
  for (const EventType event : {EventType::GoldChanged, EventType::ReputationChanged}) {
    if (remove) bus.RemoveListener<&PrestigeNotification::OnMoneyChanged>(event, this);
    if (add) bus.AddListener<&PrestigeNotification::OnMoneyChanged>(event, this);
  }
}
