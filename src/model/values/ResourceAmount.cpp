#include "model/values/ResourceAmount.h"

#include "engine/reflect/Describe.h"

DESCRIBE(ResourceAmount) {
  type.Field<&ResourceAmount::resource>("resource");
  type.Field<&ResourceAmount::amount>("amount");
}
