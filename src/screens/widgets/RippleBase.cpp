#include "screens/widgets/RippleBase.h"

#include "engine/canvas/Selectable.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"

DESCRIBE(RippleBase) {
  type.Field<&RippleBase::invokeRepeatedly>("invokeRepeatedly");
  type.Field<&RippleBase::pointerHoldInterval>("pointerHoldInterval");
  type.Field<&RippleBase::invokeOnce>("invokeOnce");
  type.Field<&RippleBase::activeScale>("activeScale");
  type.Field<&RippleBase::interactable>("interactable");
  type.Field<&RippleBase::realtime>("realtime");
  type.Method<&RippleBase::ResetInvokeState>("ResetInvokeState");
}

void RippleBase::SetScaleFactor(float factor) {
  if (factor <= 0) return;  // there would be no way back
  Owner().SetLocalScale(Owner().LocalScale() * (factor / scaleFactor_));
  scaleFactor_ = factor;
}

bool RippleBase::IsInteractable() const {
  const auto* control = Owner().Get<engine::Selectable>();
  return interactable && (!control || control->IsInteractable());
}

void RippleBase::OnPointerDown(const engine::PointerEvent& /*event*/) {
  if (!IsInteractable()) return;
  Swell(activeScale, ZoomOutTime);
  hold_.Stop();
  if (invokeRepeatedly) hold_ = StartRoutine(Hold());
}

void RippleBase::OnPointerUp(const engine::PointerEvent& /*event*/) {
  Swell(1, ZoomInTime);
  hold_.Stop();
}

void RippleBase::OnPointerClick(const engine::PointerEvent& /*event*/) {
  if (!IsInteractable() || (invokeOnce && invoked_)) return;
  invoked_ = true;
  OnClicked();
}

void RippleBase::OnPause(bool paused) {
  if (paused) Rest();
}

void RippleBase::Swell(float to, float seconds) {
  engine::Tweens::Stop({this, "swell"});
  if (to == scaleFactor_) return;
  engine::TweenNumber(scaleFactor_, to, seconds, [this](float factor) { SetScaleFactor(factor); })
      .SetEase(engine::Ease::Linear)
      .SetPhase(engine::TweenPhase::Frame, realtime)
      .SetId({this, "swell"})
      .Link(Owner());
}

engine::Routine RippleBase::Hold() {
  co_await engine::Seconds(delayToPunchTime);
  for (;;) {
    co_await engine::Seconds(pointerHoldInterval);
    if (IsInteractable()) OnPointerHold();  // or a grey one would fill the log with errors
  }
}

void RippleBase::Rest() {
  engine::Tweens::Stop({this, "swell"});
  SetScaleFactor(1);
  hold_.Stop();
}
