#include "factory/logistics/PackageMapping.h"

#include "engine/reflect/Describe.h"

DESCRIBE(PackageMapping) { type.Field<&PackageMapping::packageType>("packageType"); }
