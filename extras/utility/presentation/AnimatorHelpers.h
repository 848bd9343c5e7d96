#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"

// Small components beside an animator.

namespace ElbrinExtra {

/// Sets one parameter of the first animator on its object or below.
class AnimatorParamSetter : public engine::Component {
  DESCRIBED(AnimatorParamSetter, engine::Component)
 public:
  std::string paramName;
  void SetBool(bool b);
  void SetInt(std::int32_t i);
  void SetFloat(float f);

 private:
  engine::Animator* Animator();
  engine::Ref<engine::Animator> animator_;
};

/// Gives a parameter of its object's animator a random value from 0 to 1, so that equal figures differ.
class AnimatorRandomOffset : public engine::Component {
  DESCRIBED(AnimatorRandomOffset, engine::Component)
 public:
  std::string paramName = "cycleOffset";
  void OnStart() override;
};

/// Lets its object's animator go on where it was when it is enabled again.
class AnimatorMaintainState : public engine::Component {
  DESCRIBED(AnimatorMaintainState, engine::Component)
 public:
  void OnWake() override;
};

/// Tells other animators how far one is in its state.
class AnimatorTimeMatcher : public engine::Component {
  DESCRIBED(AnimatorTimeMatcher, engine::Component)
 public:
  struct TargetAnimator {
    DESCRIBED(TargetAnimator)
    engine::Ref<engine::Animator> animator;
    std::string paramName = "atm_norm_time";
  };
  engine::Ref<engine::Animator> baseAnimator;
  std::vector<TargetAnimator> targetAnimators;
  void OnFrame() override;
};

/// Sets how much the layers of the first animator on its object or below count, at once or slowly.
class AnimatorLayerWeight : public engine::Component {
  DESCRIBED(AnimatorLayerWeight, engine::Component)
 public:
  float defaultWeightTweenDuration = 0.25f;
  float GetWeight(int layer);
  void SetWeight(int layer, float weight);
  void TweenWeight(int layer, float weight, std::optional<float> duration = {});

 private:
  // Known by the names Weight_0 to Weight_4 and Weight_0_Tween to Weight_4_Tween.
  template <int layer> float WeightOf() { return GetWeight(layer); }
  template <int layer> void SetWeightOf(float weight) { SetWeight(layer, weight); }
  template <int layer> void TweenWeightOf(float weight) { TweenWeight(layer, weight); }

  engine::Animator* Animator();
  engine::Ref<engine::Animator> animator_;
};

}  // namespace ElbrinExtra
