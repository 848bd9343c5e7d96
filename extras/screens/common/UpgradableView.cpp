#include "screens/common/UpgradableView.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(UpgradableView) {}

}  // namespace Corvane::Idle
