#pragma once
#include "engine/reflect/WiredEvent.h"
#include "screens/widgets/RippleBase.h"

/// A button that calls what files wire to it, also for as long as it is held.
class RippleButton : public RippleBase {
  DESCRIBED(RippleButton, RippleBase)

 public:
  bool playButtonSound = true;
  engine::WiredEvent<> onClick, onPointerHold;

 protected:
  void OnClicked() override;
  void OnPointerHold() override { onPointerHold(); }
};
