#include "utility/presentation/AnimatorHelpers.h"

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "engine/tween/Tween.h"
#include "utility/presentation/InspectorAttributes.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(AnimatorParamSetter) {
  type.Field<&AnimatorParamSetter::paramName>("paramName").With<AnimatorParamNameAttribute>();
  type.Method<&AnimatorParamSetter::SetBool>("SetBool");
  type.Method<&AnimatorParamSetter::SetInt>("SetInt");
  type.Method<&AnimatorParamSetter::SetFloat>("SetFloat");
}
DESCRIBE(AnimatorRandomOffset) {
  type.Field<&AnimatorRandomOffset::paramName>("paramName").With<AnimatorParamNameAttribute>();
}
DESCRIBE(AnimatorMaintainState) {}
DESCRIBE(AnimatorTimeMatcher::TargetAnimator) {
  type.Field<&TargetAnimator::animator>("animator");
  type.Field<&TargetAnimator::paramName>("paramName").With<AnimatorParamNameAttribute>("animator");
}
DESCRIBE(AnimatorTimeMatcher) {
  type.Field<&AnimatorTimeMatcher::baseAnimator>("baseAnimator");
  type.Field<&AnimatorTimeMatcher::targetAnimators>("targetAnimators");
}
DESCRIBE(AnimatorLayerWeight) {
  using W = AnimatorLayerWeight;
  type.Field<&W::defaultWeightTweenDuration>("defaultWeightTweenDuration");
  type.Property<&W::WeightOf<0>, &W::SetWeightOf<0>>("Weight_0");
  type.Property<&W::WeightOf<1>, &W::SetWeightOf<1>>("Weight_1");
  type.Property<&W::WeightOf<2>, &W::SetWeightOf<2>>("Weight_2");
  type.Property<&W::WeightOf<3>, &W::SetWeightOf<3>>("Weight_3");
  type.Property<&W::WeightOf<4>, &W::SetWeightOf<4>>("Weight_4");
  type.Property<&W::WeightOf<0>, &W::TweenWeightOf<0>>("Weight_0_Tween");
  type.Property<&W::WeightOf<1>, &W::TweenWeightOf<1>>("Weight_1_Tween");
  type.Property<&W::WeightOf<2>, &W::TweenWeightOf<2>>("Weight_2_Tween");
  type.Property<&W::WeightOf<3>, &W::TweenWeightOf<3>>("Weight_3_Tween");
  type.Property<&W::WeightOf<4>, &W::TweenWeightOf<4>>("Weight_4_Tween");
}

// ---- parameters

Animator* AnimatorParamSetter::Animator() { return ObjectExtensions::AutoGetAndCache(this, animator_); }
void AnimatorParamSetter::SetBool(bool b) {
  if (engine::Animator* animator = Animator()) animator->SetBool(paramName, b);
}
void AnimatorParamSetter::SetInt(std::int32_t i) {
  if (engine::Animator* animator = Animator()) animator->SetInt(paramName, i);
}
void AnimatorParamSetter::SetFloat(float f) {
  if (engine::Animator* animator = Animator()) animator->SetFloat(paramName, f);
}

void AnimatorRandomOffset::OnStart() {
  if (auto* animator = Owner().Get<Animator>()) animator->SetFloat(paramName, Random::Shared().Value());
}

void AnimatorMaintainState::OnWake() {
  if (auto* animator = Owner().Get<Animator>()) animator->keepsStateWhenDisabled = true;
}

void AnimatorTimeMatcher::OnFrame() {
  if (!baseAnimator) return;
  const auto time = static_cast<float>(baseAnimator->CurrentState().normalizedTime);
  for (const TargetAnimator& target : targetAnimators) {
    if (target.animator) target.animator->SetFloat(target.paramName, time);
  }
}

// ---- layers

Animator* AnimatorLayerWeight::Animator() { return ObjectExtensions::AutoGetAndCache(this, animator_, true); }

float AnimatorLayerWeight::GetWeight(int layer) {
  const engine::Animator* animator = Animator();
  return animator ? animator->LayerWeight(layer) : 0;
}

void AnimatorLayerWeight::SetWeight(int layer, float weight) {
  if (engine::Animator* animator = Animator()) animator->SetLayerWeight(layer, weight);
}

void AnimatorLayerWeight::TweenWeight(int layer, float weight, std::optional<float> duration) {
  const TweenId id(this, std::to_string(layer));
  Tweens::Stop(id);
  const auto set = [self = Ref(this), layer](float now) {
    if (self) self->SetWeight(layer, now);
  };
  TweenNumber(GetWeight(layer), weight, duration.value_or(defaultWeightTweenDuration), set)
      .SetEase(Ease::Linear)
      .SetId(id)
      .Link(Owner());
}

}  // namespace ElbrinExtra
