#include "utility/interface/ScaleButton.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/canvas/Button.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

namespace ElbrinExtra {

DESCRIBE(ScaleButton) {
  type.Field<&ScaleButton::scale>("scale");
  type.Field<&ScaleButton::time>("time");
  type.Field<&ScaleButton::onClick>("onClick");
}

void ScaleButton::SetScaleRate(float rate) {
  scaleRate_ = rate;
  if (scale0_) Owner().SetLocalScale(*scale0_ * (1 + (scale - 1) * engine::Clamp01(rate)));
}

void ScaleButton::ResetColors() {
  colors.highlighted = colors.pressed = colors.disabled = colors.normal;
  Refresh(true);
}

void ScaleButton::OnPointerDown(const engine::PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (IsInteractable()) isHolding_ = true;
}

void ScaleButton::OnPointerUp(const engine::PointerEvent& event) {
  Selectable::OnPointerUp(event);
  isHolding_ = false;
}

void ScaleButton::OnPointerClick(const engine::PointerEvent& /*event*/) {
  if (!IsInteractable()) return;
  isAnimateHolding_ = true;
  onClick();
  engine::Button::Clicked()();
}

void ScaleButton::OnWake() { scale0_ = Owner().LocalScale(); }

void ScaleButton::OnDisable() {
  Selectable::OnDisable();
  isHolding_ = isAnimateHolding_ = false;
  SetScaleRate(0);
}

void ScaleButton::OnFrame() {
  if (!IsInteractable()) isHolding_ = isAnimateHolding_ = false;
  const bool grows = isHolding_ || isAnimateHolding_;
  const float step = time > 0 ? engine::Time().delta / time : 1;
  const float rate = grows ? std::min(scaleRate_ + step, 1.0f) : std::max(scaleRate_ - step, 0.0f);
  if (rate != scaleRate_) SetScaleRate(rate);
  if (!isHolding_ && scaleRate_ >= 1) isAnimateHolding_ = false;
}

}  // namespace ElbrinExtra
