#pragma once
#include "engine/scene/Component.h"
#include "utility/runtime/TypedEvents.h"

/// Animation clips call its SignalEvent with a number, and it passes that on.
class AnimationEvent : public engine::Component {
  DESCRIBED(AnimationEvent, engine::Component)

 public:
  IntEvent onSignal;                     // for what files wire to it
  engine::Event<std::int32_t> OnSignal;  // then for code

  void SignalEvent(std::int32_t id);
};
