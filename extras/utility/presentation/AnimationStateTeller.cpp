#include "utility/presentation/AnimationStateTeller.h"

namespace ElbrinExtra {

DESCRIBE(AnimationStateEnterTeller) {}
DESCRIBE(AnimationStateExitTeller) {}
DESCRIBE(AnimationStateUpdateTeller) {}
DESCRIBE(AnimationStateMoveTeller) {}
DESCRIBE(AnimationStateIKTeller) {}

}  // namespace ElbrinExtra
