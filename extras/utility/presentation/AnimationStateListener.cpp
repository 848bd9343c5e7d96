#include "utility/presentation/AnimationStateListener.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(AbstractAnimationStateListener) { type.Field<&AbstractAnimationStateListener::onEvent>("onEvent"); }
DESCRIBE(AnimationStateEnterListener) {}
DESCRIBE(AnimationStateExitListener) {}
DESCRIBE(AnimationStateUpdateListener) {}
DESCRIBE(AnimationStateMoveListener) {}
DESCRIBE(AnimationStateIKListener) {}

void AbstractAnimationStateListener::Listen(engine::Animator& animator,
                                            const engine::AnimationStateInfo& stateInfo, int layerIndex) {
  onEvent(&animator, stateInfo, layerIndex);
}

}  // namespace ElbrinExtra
