/*
 * Registers the action list by name with the reflection system.
 */
#include "motion/actions/ASSequential.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::ActionSequence {
DESCRIBE(ASSequential) { type.Field<&ASSequential::actions>("actions"); }
}  // namespace ElbrinExtra::ActionSequence
