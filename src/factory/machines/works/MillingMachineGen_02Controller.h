#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PrimitiveMachinePart;

/// A carriage that goes along a log, with a blade that goes up and down on it.
class MillingMachineGen_02Controller : public engine::Component {
  DESCRIBED(MillingMachineGen_02Controller, engine::Component)

 public:
  engine::Ref<PrimitiveMachinePart> horizontalSlider;  // 0 before the log, 1 behind it
  engine::Ref<PrimitiveMachinePart> verticalSlider;    // the blade
  float SpeedScale = 1, VerticalSpeedScale = 1;

  /// To a height in the world, or with `value` to a place of its slider.
  void SlideTheBladeTo(float vertical, std::function<void()> onDone, bool value);
  bool IsAtTheStart() const;
  bool IsAtTheEnd() const;

  void OnWake() override;

 private:
  float lerpSpeed_ = 1;
};
