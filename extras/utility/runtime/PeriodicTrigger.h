#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

/// Raises its event when it is enabled, and then every `rate` seconds.
class PeriodicTrigger : public engine::Component {
  DESCRIBED(PeriodicTrigger, engine::Component)

 public:
  float rate = 1;
  engine::WiredEvent<> action;

  void OnEnable() override { StartRoutine(Trigger(rate)); }
  void OnDisable() override { StopAllRoutines(); }

 private:
  engine::Routine Trigger(float seconds);
};
