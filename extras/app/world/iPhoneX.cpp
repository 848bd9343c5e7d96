#include "app/world/iPhoneX.h"

#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"

DESCRIBE(iPhoneX) {
  type.Field<&iPhoneX::top>("top");
  type.Field<&iPhoneX::bottom>("bottom");
}

void iPhoneX::Reset() { Owner().SetActive(false); }
