#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Above all offers at the side of the screen.
class PowerUpUtilsMono : public engine::Component {
  DESCRIBED(PowerUpUtilsMono, engine::Component)

 public:
  /// When the player sees them for the first time, there are none: each takes its turn from then on.
  void DisableSidePowerUpsOnFirstShow();

 private:
  bool disabledSidePowerUps_ = false;
};
