#pragma once
#include "engine/scene/Component.h"
#include "ui/framework/MethodTrigger.h"

namespace ElbrinExtra {

/// Shows and hides its object, and calls a method each time that it comes to be seen.
class GameObjectActivator : public engine::Component {
  DESCRIBED(GameObjectActivator, engine::Component)

 public:
  Corvane::MethodTrigger activeTrigger;
  bool activated = false;

  void Activate(bool active);
};

}  // namespace ElbrinExtra
