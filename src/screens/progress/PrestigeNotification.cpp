#include "screens/progress/PrestigeNotification.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;

DESCRIBE(PrestigeNotification) {
  type.Property<&PrestigeNotification::ShowNoti>("ShowNoti");
  type.Property<&PrestigeNotification::FactoryNumber>("FactoryNumber");
  type.Property<&PrestigeNotification::FactoryName>("FactoryName");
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
