#pragma once
#include "engine/animation/Animator.h"

namespace Tavomir {

/// Plays what its owner wants, and only when that changes. The owner calls Update in each frame.
class AnimationHelper {
 public:
  /// Hears of each change.
  class AnimationChangedCallback {
   public:
    virtual void OnAnimation(int animationClip) = 0;

   protected:
    ~AnimationChangedCallback() = default;
  };

  void Init(const engine::Ref<engine::Animator>& animator,
            const engine::Ref<AnimationChangedCallback>& callback);
  /// The name of a state of the animator; 0 plays nothing.
  void SetAnimation(engine::AnimationName anim, bool isCrossFade = true);
  void Update();

  /// How long it takes to go over, as a part of the length of the state that it leaves.
  float CrossFadeTime() const { return crossFadeTime_; }
  void SetCrossFadeTime(float part) { crossFadeTime_ = part; }

 private:
  void TriggerAnimation(int anim);

  int currentAnimation_ = 0, prevAnimation_ = -1;  // wanted, and played
  float crossFadeTime_ = 0.3f;
  engine::Ref<engine::Animator> animator_;
  engine::Ref<AnimationChangedCallback> callback_;
};

}  // namespace Tavomir
