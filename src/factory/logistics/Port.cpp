#include "factory/logistics/Port.h"

#include "engine/reflect/Describe.h"

DESCRIBE(AMonoPort) {}
DESCRIBE(SimplePort) {}
