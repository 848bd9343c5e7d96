#pragma once
#include <glm/vec3.hpp>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra {
class CanvasGroupModifier;
}

/// Something that steps aside: it slides between two places, and fades with the CanvasGroupModifier on it or
/// below it. No other component moves its object.
class UITransition_FadeSlide : public engine::Component {
  DESCRIBED(UITransition_FadeSlide, engine::Component)

 public:
  float startValue = 1;
  float duration = 0.25f;  // of the whole way
  glm::vec3 hidePosition{0}, showPosition{0};

  /// 0 is hidden, 1 is shown; -1 before it wakes.
  float Value() const { return value_; }
  void SetValue(float f);

  void Show() { AnimateTo(1); }
  void Hide() { AnimateTo(0); }
  void ToggleAnimated(bool on) { AnimateTo(on ? 1 : 0); }
  void ShowInstant() { ToggleInstant(true); }
  void HideInstant() { ToggleInstant(false); }
  void ToggleInstant(bool on);
  void AnimateTo(float target);
  void StopAnim();

  void OnWake() override { SetValue(startValue); }

 private:
  ElbrinExtra::CanvasGroupModifier* CanvasGroupMod();

  engine::Ref<ElbrinExtra::CanvasGroupModifier> modifier_;
  float value_ = -1;
};
