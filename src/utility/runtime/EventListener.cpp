/*
 * Ties a component to the global bus by the name of an event. OnEnable turns the name into a key
 * and subscribes with it, and OnDisable unsubscribes with the same key.
 */
#include "utility/runtime/EventListener.h"

#include "engine/content/Asset.h"
#include "engine/content/Nearest.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/EventDispatcher.h"

using Corvane::EventType;

DESCRIBE(EventListener) {
  type.Field<&EventListener::eventName>("eventName");
  type.Field<&EventListener::priority>("priority");
  type.Field<&EventListener::handler>("handler");
}

void EventListener::Check(const engine::ContentCheck& check) const {
  // An empty name is accepted as no event; an unknown one is reported with the known names to
  // suggest from.
  if (eventName.empty() || engine::EnumValueOf<EventType>(eventName)) return;
  std::vector<std::string_view> known;
  for (const auto& entry : engine::TypeOf<EventType>().EnumEntries()) known.push_back(entry.name);
  check.report("there is no event " + eventName + engine::DidYouMean(eventName, known));
}

void EventListener::OnEnable() {
  // An empty or unknown name becomes None, which is not subscribed.
  eventType_ = engine::EnumValueOf<EventType>(eventName).value_or(EventType::None);
  if (eventType_ == EventType::None) return;
  EventDispatcher::Instance().AddListener<&EventListener::OnEvent>(eventType_, this, priority);
}

void EventListener::OnDisable() {
  // Uses the key stored by OnEnable and not the name, so a name changed meanwhile does not leave
  // the old subscription behind.
  if (eventType_ == EventType::None) return;
  EventDispatcher::Instance().RemoveListener<&EventListener::OnEvent>(eventType_, this);
}
