/*
 * Holds the wanted animation and starts a cross-fade in Update only when it differs from the last
 * one handled.
 */
#include "motion/components/AnimationHelper.h"

using namespace engine;

namespace Tavomir {

void AnimationHelper::Init(const Ref<Animator>& animator, const Ref<AnimationChangedCallback>& callback) {
  animator_ = animator;
  callback_ = callback;
}

void AnimationHelper::SetAnimation(AnimationName anim, bool /*isCrossFade*/) {
  currentAnimation_ = anim.Hash();
}

void AnimationHelper::Update() {
  // The first Update passes even with nothing asked for, since 0 differs from the initial -1.
  if (currentAnimation_ == prevAnimation_) return;
  TriggerAnimation(currentAnimation_);
  prevAnimation_ = currentAnimation_;
  if (callback_) callback_->OnAnimation(currentAnimation_);
}

void AnimationHelper::TriggerAnimation(int anim) {
  if (anim != 0 && animator_) animator_->CrossFade(anim, crossFadeTime_);
}

}  // namespace Tavomir
