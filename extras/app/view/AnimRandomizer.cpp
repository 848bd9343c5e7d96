/*
 * Varies animation in two ways. AnimRandomizer gathers the states of the first layer and fades
 * from one to another for as long as its animator exists. AnimationStateRandomizer instead sets an
 * integer parameter on entering a state, leaving the choice to the controller.
 */
#include "app/view/AnimRandomizer.h"

#include "engine/animation/Animator.h"
#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(AnimRandomizer) {
  type.Field<&AnimRandomizer::minDurationPerAnim>("minDurationPerAnim");
  type.Field<&AnimRandomizer::maxDurationPerAnim>("maxDurationPerAnim");
}
DESCRIBE(AnimationStateRandomizer) {
  type.Field<&AnimationStateRandomizer::paramName>("paramName");
  type.Field<&AnimationStateRandomizer::valueRange>("valueRange");
}

engine::Routine AnimRandomizer::PlayOn() {
  const engine::Ref<engine::Animator> animator = Owner().GetInChildren<engine::Animator>();
  if (!animator || !animator->Controller() || animator->Controller()->layers.empty()) co_return;
  for (const engine::AnimationState& state : animator->Controller()->layers.front().states) {
    animClips.push_back(engine::AnimationName(state.name).Hash());
  }
  // The animator is tested again after each wait, as it may have been destroyed meanwhile.
  while (animator && !animClips.empty()) {
    PlayNext(*animator);
    const float seconds = engine::Random::Shared().Range(minDurationPerAnim, maxDurationPerAnim);
    co_await engine::Seconds(seconds);
  }
}

void AnimRandomizer::PlayNext(engine::Animator& animator) {
  const auto count = static_cast<std::int32_t>(animClips.size());
  std::int32_t next = 0;
  do {
    // Draws until the place differs from the last. With three clips and currentClip 1, a 1 is
    // thrown away and 0 or 2 accepted. A single clip must be let through, or the loop would never
    // end. The initial -1 rules out nothing.
    next = engine::Random::Shared().Range(0, count);
  } while (next == currentClip && count > 1);
  currentClip = next;
  animator.CrossFade(animClips[static_cast<std::size_t>(next)], 1);
}

void AnimationStateRandomizer::OnStateEnter(engine::Animator& animator,
                                            const engine::AnimationStateInfo& /*state*/, int /*layer*/) {
  animator.SetInt(paramName, valueRange.Rnd());
}
