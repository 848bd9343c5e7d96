#include "screens/progress/MissionPopup.h"

#include "engine/reflect/Describe.h"

DESCRIBE(MissionPopup) {}
