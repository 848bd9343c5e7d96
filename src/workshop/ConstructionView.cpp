#include "workshop/ConstructionView.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionView) {}
