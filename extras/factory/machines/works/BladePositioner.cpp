#include "factory/machines/works/BladePositioner.h"

#include "engine/reflect/Describe.h"

DESCRIBE(BladePositioner) {
  type.Field<&BladePositioner::pos1>("pos1");
  type.Field<&BladePositioner::pos2>("pos2");
}
