#include "model/idle/UpgradableSelector.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(UpgradableSelector) {}

}  // namespace Corvane::Idle
