#include "motion/actions/ASAction.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::ActionSequence {
DESCRIBE(ASAction) {}
}  // namespace ElbrinExtra::ActionSequence
