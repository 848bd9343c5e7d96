#pragma once
#include "engine/animation/Animator.h"
#include "engine/reflect/WiredEvent.h"

namespace ElbrinExtra {

using AnimationStateEvent = engine::WiredEvent<engine::Animator*, engine::AnimationStateInfo, std::int32_t>;

/// On the object of an animator: passes on what the tellers of its kind, on the animator's states, see there.
class AbstractAnimationStateListener : public engine::Component {
  DESCRIBED(AbstractAnimationStateListener, engine::Component)
 public:
  AnimationStateEvent onEvent;
  void Listen(engine::Animator& animator, const engine::AnimationStateInfo& stateInfo, int layerIndex);
};

class AnimationStateEnterListener final : public AbstractAnimationStateListener {
  DESCRIBED(AnimationStateEnterListener, AbstractAnimationStateListener)
};
class AnimationStateExitListener final : public AbstractAnimationStateListener {
  DESCRIBED(AnimationStateExitListener, AbstractAnimationStateListener)
};
class AnimationStateUpdateListener final : public AbstractAnimationStateListener {
  DESCRIBED(AnimationStateUpdateListener, AbstractAnimationStateListener)
};
class AnimationStateMoveListener final : public AbstractAnimationStateListener {
  DESCRIBED(AnimationStateMoveListener, AbstractAnimationStateListener)
};
class AnimationStateIKListener final : public AbstractAnimationStateListener {
  DESCRIBED(AnimationStateIKListener, AbstractAnimationStateListener)
};

}  // namespace ElbrinExtra
