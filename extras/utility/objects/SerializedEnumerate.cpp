#include "utility/objects/SerializedEnumerate.h"

#include "engine/reflect/Describe.h"

DESCRIBE(SerializedEnumerate) { type.Field<&SerializedEnumerate::object>("object"); }
