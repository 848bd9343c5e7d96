#include "motion/actions/ASMultiMovePath.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::ActionSequence {
DESCRIBE(ASMultiMovePath) { type.Field<&ASMultiMovePath::movers>("movers"); }
}  // namespace ElbrinExtra::ActionSequence
