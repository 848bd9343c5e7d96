#include "app/world/AStatistics.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AStatistics) {}
