#pragma once
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/scene/Component.h"
#include "utility/core/Ranges.h"

/// Lets somebody below do one thing after another, each for some seconds and never twice in a row.
class AnimRandomizer : public engine::Component {
  DESCRIBED(AnimRandomizer, engine::Component)

 public:
  float minDurationPerAnim = 2, maxDurationPerAnim = 5;
  std::vector<std::int32_t> animClips;  // the names of what he can do, as numbers
  std::int32_t currentClip = -1;        // its place there

  void OnStart() override { StartRoutine(PlayOn()); }

 private:
  engine::Routine PlayOn();
  void PlayNext(engine::Animator& animator);
};

/// Draws a whole number when its state begins.
class AnimationStateRandomizer : public engine::AnimationStateBehaviour {
  DESCRIBED(AnimationStateRandomizer, engine::AnimationStateBehaviour)

 public:
  std::string paramName = "rnd";
  ElbrinExtra::RangeInteger valueRange;

  void OnStateEnter(engine::Animator& animator, const engine::AnimationStateInfo& state, int layer) override;
};
