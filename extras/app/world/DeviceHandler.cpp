#include "app/world/DeviceHandler.h"

#include "engine/reflect/Describe.h"

DESCRIBE(DeviceHandler) {
  type.Field<&DeviceHandler::condition>("condition");
  type.Field<&DeviceHandler::action>("action");
}
