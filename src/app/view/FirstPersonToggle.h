#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// For a button that begins or ends the walk through the world.
class FirstPersonToggle : public engine::Component {
  DESCRIBED(FirstPersonToggle, engine::Component)

 public:
  void Toggle();
};
