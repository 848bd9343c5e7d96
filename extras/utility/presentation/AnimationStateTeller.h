#pragma once
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/presentation/AnimationStateListener.h"

namespace ElbrinExtra {

/// On states of an animator: tells the T on the animator's object, if there is one, of one kind of notice.
template <class T> class AbstractAnimationStateTeller : public engine::AnimationStateBehaviour {
  DESCRIBED_TEMPLATE(AbstractAnimationStateTeller, engine::AnimationStateBehaviour) {}

 public:
  T* GetReceiver(const engine::Animator& animator) const { return animator.Owner().Get<T>(); }
  void Tell(engine::Animator& animator, const engine::AnimationStateInfo& stateInfo, int layerIndex) {
    if (T* receiver = GetReceiver(animator)) receiver->Listen(animator, stateInfo, layerIndex);
  }
};

class AnimationStateEnterTeller final : public AbstractAnimationStateTeller<AnimationStateEnterListener> {
  DESCRIBED(AnimationStateEnterTeller, AbstractAnimationStateTeller<AnimationStateEnterListener>)
 public:
  void OnStateEnter(engine::Animator& a, const engine::AnimationStateInfo& s, int l) override {
    Tell(a, s, l);
  }
};
class AnimationStateExitTeller final : public AbstractAnimationStateTeller<AnimationStateExitListener> {
  DESCRIBED(AnimationStateExitTeller, AbstractAnimationStateTeller<AnimationStateExitListener>)
 public:
  void OnStateExit(engine::Animator& a, const engine::AnimationStateInfo& s, int l) override {
    Tell(a, s, l);
  }
};
class AnimationStateUpdateTeller final : public AbstractAnimationStateTeller<AnimationStateUpdateListener> {
  DESCRIBED(AnimationStateUpdateTeller, AbstractAnimationStateTeller<AnimationStateUpdateListener>)
 public:
  void OnStateUpdate(engine::Animator& a, const engine::AnimationStateInfo& s, int l) override {
    Tell(a, s, l);
  }
};
class AnimationStateMoveTeller final : public AbstractAnimationStateTeller<AnimationStateMoveListener> {
  DESCRIBED(AnimationStateMoveTeller, AbstractAnimationStateTeller<AnimationStateMoveListener>)
 public:
  void OnStateMove(engine::Animator& a, const engine::AnimationStateInfo& s, int l) override {
    Tell(a, s, l);
  }
};
class AnimationStateIKTeller final : public AbstractAnimationStateTeller<AnimationStateIKListener> {
  DESCRIBED(AnimationStateIKTeller, AbstractAnimationStateTeller<AnimationStateIKListener>)
 public:
  void OnStateReach(engine::Animator& a, const engine::AnimationStateInfo& s, int l) override {
    Tell(a, s, l);
  }
};

}  // namespace ElbrinExtra
