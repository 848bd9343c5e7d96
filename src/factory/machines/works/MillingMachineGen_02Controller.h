#pragma once
#include <functional>

#include "engine/content/IChecked.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PrimitiveMachinePart;

/// A carriage that goes along a log, with a blade that goes up and down on it.
class MillingMachineGen_02Controller : public engine::Component, public engine::IChecked {
  DESCRIBED(MillingMachineGen_02Controller, engine::Component)

 public:
  engine::Ref<PrimitiveMachinePart> horizontalSlider;  // 0 before the log, 1 behind it
  engine::Ref<PrimitiveMachinePart> verticalSlider;    // the blade
  float SpeedScale = 1, VerticalSpeedScale = 1;

  PrimitiveMachinePart* VerticalSlider() const { return verticalSlider.Get(); }
  void SetVerticalSlider(PrimitiveMachinePart* slider) { verticalSlider = slider; }
  /// To a height in the world, or with `value` to a place of its slider.
  void SlideTheBladeTo(float vertical, std::function<void()> onDone, bool value);
  void SlideToTheEnd(float duration, std::function<void()> onDone = {});
  void SlideToTheStart(float duration, std::function<void()> onDone = {});
  /// One frame of a way that somebody else drives: false when it has arrived, and told the listener.
  bool UpdateHorizontal(std::function<void()>& listener, float end, float speed, float deltaTime);
  /// How high that is above the place where the blade begins.
  float ConvertToLocalVertical(float vertical) const;
  /// It comes down only where the carriage begins, whatever the height.
  bool IsBladeAtPoint(float /*vertical*/) const { return IsAtTheStart(); }
  void OnUpdate(float /*deltaTime*/) {}  // its slides move themselves
  bool IsAtTheStart() const;
  bool IsAtTheEnd() const;

  void Check(const engine::ContentCheck& check) const override;
  void OnWake() override;

 private:
  float lerpSpeed_ = 1;
};
