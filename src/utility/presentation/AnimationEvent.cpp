#include "utility/presentation/AnimationEvent.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AnimationEvent) {
  type.Field<&AnimationEvent::onSignal>("onSignal");
  type.Method<&AnimationEvent::SignalEvent>("SignalEvent");
}

void AnimationEvent::SignalEvent(std::int32_t id) {
  onSignal(id);
  OnSignal(id);
}
