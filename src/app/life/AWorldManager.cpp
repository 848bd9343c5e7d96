#include "app/life/AWorldManager.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(AWorldManager) {}

}  // namespace Corvane::Idle
