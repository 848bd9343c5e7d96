#include "utility/presentation/AnimatorWrapper.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace engine;

namespace ElbrinExtra {

static constexpr const char* kDirectPlay = "direct_play_anim_clip";

DESCRIBE(AnimatorWrapper) {
  type.Method<&AnimatorWrapper::Play>("Play");
  type.Method<&AnimatorWrapper::SetTrigger>("SetTrigger");
  type.Method<&AnimatorWrapper::SetFloat>("SetFloat");
}

Animator* AnimatorWrapper::Animator() { return ObjectExtensions::AutoGetAndCache(this, animator_, true); }

void AnimatorWrapper::Play(const std::string& state) {
  if (engine::Animator* animator = Animator()) animator->Play(state);
}
void AnimatorWrapper::SetTrigger(const std::string& name) {
  if (engine::Animator* animator = Animator()) animator->SetTrigger(name);
}
void AnimatorWrapper::SetFloat(const std::string& name, float value) {
  if (engine::Animator* animator = Animator()) animator->SetFloat(name, value);
}

Tween AnimatorWrapper::DoFloat(const std::string& name, std::optional<float> from, float to, float duration) {
  const Ref<engine::Animator> animator(Animator());
  if (!animator) return {};
  const auto set = [animator, parameter = AnimationName(name)](float value) {
    if (animator) animator->SetFloat(parameter, value);
  };
  return TweenNumber(from.value_or(animator->GetFloat(name)), to, duration, set)
      .SetId(animator)
      .Link(animator->Owner());
}

bool AnimatorWrapper::IsAtState(const std::string& name, bool checkTag) {
  const engine::Animator* animator = Animator();
  if (!animator) return false;
  const AnimationStateInfo state = animator->CurrentState();
  return checkTag ? state.IsTag(name) : state.IsName(name);
}

bool AnimatorWrapper::IsBeforeState(const std::string& name, bool checkTag) {
  const engine::Animator* animator = Animator();
  if (!animator || !animator->IsInTransition()) return false;
  const AnimationStateInfo state = animator->NextState();
  return checkTag ? state.IsTag(name) : state.IsName(name);
}

/// Whatever a clip is played on directly.
SceneObject& AnimatorWrapper::Target() {
  const engine::Animator* animator = Animator();
  return animator ? animator->Owner() : Owner();
}

Tween AnimatorWrapper::DirectPlay(AnimationClip* clip, const DirectPlayParams& params) {
  if (!clip) return {};
  SceneObject& target = Target();
  const TweenId id(&target, kDirectPlay);
  Tweens::Stop(id);
  const auto sample = [clip = Ref(clip), target = Ref(&target)](float time) {
    if (clip && target) clip->Sample(*target, time);
  };
  return TweenNumber(0, clip->length, clip->length / params.speed, sample)
      .SetEase(params.ease)
      .SetLoops(params.overrideLoops.value_or(clip->loops ? -1 : 0),
                params.loopType == PlayLoopType::Yoyo ? LoopType::BackAndForth : LoopType::Restart)
      .SetId(id)
      .Link(target);
}

void AnimatorWrapper::OnDestroy() {
  if (const engine::Animator* animator = Animator()) Tweens::Stop(animator);
  Tweens::Stop({&Target(), kDirectPlay});
}

}  // namespace ElbrinExtra
