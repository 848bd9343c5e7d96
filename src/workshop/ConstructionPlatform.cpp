#include "workshop/ConstructionPlatform.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ConstructionPlatform) { type.Field<&ConstructionPlatform::trainConnector>("trainConnector"); }
