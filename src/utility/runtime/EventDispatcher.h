/*
 * Gives senders and listeners one shared dispatcher, reached through Instance(), with events as
 * keys and a Value as data.
 */
#pragma once
#include "engine/reflect/Value.h"
#include "utility/runtime/EventType.h"
#include "utility/runtime/PriorityEventDispatcher.h"

/// The global event bus.
class EventDispatcher
    : public PriorityEventDispatcher<Corvane::EventType, engine::Value, Corvane::EventTypeComparer> {
 public:
  static EventDispatcher& Instance() { return engine::Static<EventDispatcher>(); }
};
