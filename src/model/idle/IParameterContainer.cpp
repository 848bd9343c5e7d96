/*
 * Registers the container interface for reflection, with no fields of its own.
 */
#include "model/idle/IParameterContainer.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(IParameterContainer) {}

}  // namespace Corvane::Idle
