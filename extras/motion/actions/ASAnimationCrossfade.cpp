#include "motion/actions/ASAnimationCrossfade.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "utility/presentation/InspectorAttributes.h"

using namespace engine;

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ASAnimationCrossfade) {
  type.Field<&ASAnimationCrossfade::animator>("animator");
  type.Field<&ASAnimationCrossfade::crossfadeDuration>("crossfadeDuration");
  type.Field<&ASAnimationCrossfade::layer>("layer").With<AnimatorLayerAttribute>("animator");
  type.Field<&ASAnimationCrossfade::stateName>("stateName").With<AnimatorStateNameAttribute>("animator");
}

void ASAnimationCrossfade::DoBegin() {
  if (!animator) {
    LogError("No animator", this);
    return Finish();
  }
  animator->CrossFadeInSeconds(stateName, crossfadeDuration, layer);
  TryResume();
}

void ASAnimationCrossfade::TryResume() {
  wait_.Stop();
  if (IsRunning() && IsActiveAndEnabled()) wait_ = StartRoutine(Wait());
}

/// Whether the animator goes to the state, or is in it and has not come to its end.
bool ASAnimationCrossfade::IsPlaying() const {
  if (!animator) return false;
  const AnimationStateInfo now = animator->CurrentState(layer);
  return animator->NextState(layer).IsName(stateName) ||
         (now.IsName(stateName) && now.normalizedTime < 0.9999);
}

Routine ASAnimationCrossfade::Wait() {
  do {
    co_await NextFrame();
  } while (IsPlaying());
  Finish();
}

}  // namespace ElbrinExtra::ActionSequence
