#include "screens/outdoor/VehicleGroupViews.h"

namespace Corvane {

DESCRIBE(TruckView) {}
DESCRIBE(TransporterView) {}

}  // namespace Corvane
