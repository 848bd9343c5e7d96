#pragma once
#include "screens/common/ACurrentWorldView.h"

/// Above all offers at the side of the screen.
class PowerUpUtilsMono : public ACurrentWorldView {
  DESCRIBED(PowerUpUtilsMono, ACurrentWorldView)

 public:
  /// When the player sees them for the first time, there are none: each takes its turn from then on.
  void DisableSidePowerUpsOnFirstShow();

 private:
  bool disabledSidePowerUps_ = false;
};
