#include "utility/values/MonoSlider.h"

#include "engine/base/Numbers.h"
#include "engine/time/FrameTime.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(MonoSlider) {
  type.Field<&MonoSlider::range_>("range");
  type.Field<&MonoSlider::slider_>("slider");
  type.Property<&MonoSlider::Range, &MonoSlider::SetRange>("Range");
  type.Property<&MonoSlider::Slider, &MonoSlider::SetSlider>("Slider");
}
DESCRIBE(MonoChaseSlider) {
  type.Field<&MonoChaseSlider::targetSlider_>("targetSlider");
  type.Field<&MonoChaseSlider::chaseSpeed_>("chaseSpeed");
  type.Property<&MonoChaseSlider::TargetSlider, &MonoChaseSlider::SetTargetSlider>("TargetSlider");
  type.Property<&MonoChaseSlider::ChaseSpeed, &MonoChaseSlider::SetChaseSpeed>("ChaseSpeed");
}
DESCRIBE(MonoChaseFloat) {
  type.Field<&MonoChaseFloat::targetValue_>("targetValue");
  type.Field<&MonoChaseFloat::chaseSpeed_>("chaseSpeed");
  type.Property<&MonoChaseFloat::TargetValue, &MonoChaseFloat::SetTargetValue>("TargetValue");
  type.Property<&MonoChaseFloat::ChaseSpeed, &MonoChaseFloat::SetChaseSpeed>("ChaseSpeed");
}

namespace {

/// One frame's way towards the target. It ends exactly there.
float Chase(float from, float target, float speed) {
  const float step = speed * engine::Time().delta;
  return std::abs(target - from) <= step ? target : from + std::copysign(step, target - from);
}

}  // namespace

void MonoSlider::SetValue(const float& value) {
  slider_ = range_.InverseLerp(value);
  Store(Value());
}
void MonoSlider::SetSlider(float slider) {
  slider_ = engine::Clamp01(slider);
  Store(Value());
}
void MonoSlider::SetRange(const RangeFloat& range) {
  range_ = range;
  Store(Value());
}

void MonoChaseSlider::OnFrame() {
  const float target = engine::Clamp01(targetSlider_);
  if (chaseSpeed_ > 0 && target != Slider()) SetSlider(Chase(Slider(), target, chaseSpeed_));
}

void MonoChaseFloat::OnFrame() {
  if (chaseSpeed_ > 0 && targetValue_ != Value()) SetValue(Chase(Value(), targetValue_, chaseSpeed_));
}

}  // namespace ElbrinExtra::DataArchitecture
