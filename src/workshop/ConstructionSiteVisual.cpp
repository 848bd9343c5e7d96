#include "workshop/ConstructionSiteVisual.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionSiteVisual) {}
