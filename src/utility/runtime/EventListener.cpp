#include "utility/runtime/EventListener.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;

DESCRIBE(EventListener) {
  type.Field<&EventListener::eventName>("eventName");
  type.Field<&EventListener::priority>("priority");
  type.Field<&EventListener::handler>("handler");
}

void EventListener::OnEnable() {
  eventType_ = engine::EnumValueOf<EventType>(eventName).value_or(EventType::None);
  if (eventType_ == EventType::None) return;
  EventDispatcher::Instance().AddListener<&EventListener::OnEvent>(eventType_, this, priority);
}

void EventListener::OnDisable() {
  if (eventType_ == EventType::None) return;
  EventDispatcher::Instance().RemoveListener<&EventListener::OnEvent>(eventType_, this);
}
