#pragma once
#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"
#include "ui/framework/Padinator.h"

/// Tells once whether the device is of some kind.
class DeviceHandler : public engine::Component {
  DESCRIBED(DeviceHandler, engine::Component)

 public:
  Padinator::ConditionInfo condition;
  engine::WiredEvent<bool> action;

  void OnStart() override { action(condition.Value()); }
};
