#include "workshop/ConstructionTrain.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionTrain) {}
