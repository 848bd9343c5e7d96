#pragma once
#include "model/values/MonoValue.h"
#include "utility/core/Ranges.h"

namespace ElbrinExtra::DataArchitecture {

/// A number between two ends, and where it lies between them: from 0 to 1.
class MonoSlider : public MonoFloat {
  DESCRIBED(MonoSlider, MonoFloat)

 public:
  const RangeFloat& Range() const { return range_; }
  void SetRange(const RangeFloat& range);
  float Slider() const { return slider_; }
  void SetSlider(float slider);

  const float& Value() const override { return mapped_ = range_.Lerp(slider_); }
  /// Beyond an end it is that end.
  void SetValue(const float& value) override;

 private:
  RangeFloat range_;
  float slider_ = 0;
  mutable float mapped_ = 0;
};

/// Moves its slider towards a target, by so much a second.
class MonoChaseSlider : public MonoSlider {
  DESCRIBED(MonoChaseSlider, MonoSlider)

 public:
  float TargetSlider() const { return targetSlider_; }
  void SetTargetSlider(float target) { targetSlider_ = target; }
  float ChaseSpeed() const { return chaseSpeed_; }
  void SetChaseSpeed(float speed) { chaseSpeed_ = speed; }

  void OnFrame() override;

 private:
  float targetSlider_ = 0, chaseSpeed_ = 1;
};

/// The same for a plain number.
class MonoChaseFloat : public MonoFloat {
  DESCRIBED(MonoChaseFloat, MonoFloat)

 public:
  float TargetValue() const { return targetValue_; }
  void SetTargetValue(float target) { targetValue_ = target; }
  float ChaseSpeed() const { return chaseSpeed_; }
  void SetChaseSpeed(float speed) { chaseSpeed_ = speed; }

  void OnFrame() override;

 private:
  float targetValue_ = 0, chaseSpeed_ = 1;
};

}  // namespace ElbrinExtra::DataArchitecture
