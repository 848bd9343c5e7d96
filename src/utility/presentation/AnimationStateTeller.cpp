#include "utility/presentation/AnimationStateTeller.h"

namespace ElbrinExtra {

DESCRIBE(AbstractAnimationStateListener) { type.Field<&AbstractAnimationStateListener::onEvent>("onEvent"); }
DESCRIBE(AnimationStateEnterListener) {}
DESCRIBE(AnimationStateExitListener) {}
DESCRIBE(AnimationStateUpdateListener) {}
DESCRIBE(AnimationStateMoveListener) {}
DESCRIBE(AnimationStateIKListener) {}

DESCRIBE(AnimationStateEnterTeller) {}
DESCRIBE(AnimationStateExitTeller) {}
DESCRIBE(AnimationStateUpdateTeller) {}
DESCRIBE(AnimationStateMoveTeller) {}
DESCRIBE(AnimationStateIKTeller) {}

void AbstractAnimationStateListener::Listen(engine::Animator& animator,
                                            const engine::AnimationStateInfo& stateInfo, int layerIndex) {
  onEvent(&animator, stateInfo, layerIndex);
}

}  // namespace ElbrinExtra
