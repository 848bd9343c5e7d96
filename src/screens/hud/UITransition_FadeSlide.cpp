#include "screens/hud/UITransition_FadeSlide.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "utility/interface/CanvasGroupModifier.h"

DESCRIBE(UITransition_FadeSlide) {
  type.Field<&UITransition_FadeSlide::startValue>("startValue");
  type.Field<&UITransition_FadeSlide::duration>("duration");
  type.Field<&UITransition_FadeSlide::hidePosition>("hidePosition");
  type.Field<&UITransition_FadeSlide::showPosition>("showPosition");
  type.Property<&UITransition_FadeSlide::Value, &UITransition_FadeSlide::SetValue>("Value");
  type.Method<&UITransition_FadeSlide::Show>("Show");
  type.Method<&UITransition_FadeSlide::Hide>("Hide");
  type.Method<&UITransition_FadeSlide::ToggleAnimated>("ToggleAnimated");
  type.Method<&UITransition_FadeSlide::ToggleInstant>("ToggleInstant");
}

void UITransition_FadeSlide::SetValue(float f) {
  if (f == value_) return;
  value_ = f;
  if (auto* modifier = CanvasGroupMod()) modifier->SetValue(f);
  Owner().SetLocalPosition(glm::mix(hidePosition, showPosition, engine::Clamp01(f)));
}

void UITransition_FadeSlide::AnimateTo(float target) {
  StopAnim();
  if (target == value_) return;
  engine::TweenNumber(value_, target, duration * std::abs(value_ - target), [this](float f) { SetValue(f); })
      .SetEase(engine::Ease::Linear)
      .SetId(this)
      .Link(Owner());
}

void UITransition_FadeSlide::ToggleInstant(bool on) {
  StopAnim();
  SetValue(on ? 1 : 0);
}

void UITransition_FadeSlide::StopAnim() { engine::Tweens::Stop(this); }

ElbrinExtra::CanvasGroupModifier* UITransition_FadeSlide::CanvasGroupMod() {
  if (!modifier_) modifier_ = Owner().GetInChildren<ElbrinExtra::CanvasGroupModifier>(true);
  return modifier_.Get();
}
