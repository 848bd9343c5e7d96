#include "screens/factory/MachineSheet.h"

namespace Corvane {

DESCRIBE(MachineSheet) {}
DESCRIBE(PeelingSheet) {}

}  // namespace Corvane
