#include "factory/logistics/ATreeSpecies.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/GUIDAttribute.h"

DESCRIBE(ATreeSpecies) { type.Field<&ATreeSpecies::guid>("guid").With<ElbrinExtra::GUIDAttribute>(); }
