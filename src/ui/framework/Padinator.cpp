#include "ui/framework/Padinator.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/Device.h"

namespace Device = Corvane::Device;

DESCRIBE(Padinator::ConditionInfo) {
  type.Field<&ConditionInfo::propertyName>("propertyName");
  type.Field<&ConditionInfo::negate>("negate");
}

bool Padinator::ConditionInfo::Value() const {
  const bool holds = propertyName == "Android"             ? Device::IsAndroid()
                     : propertyName == "iOS"               ? Device::IsIPhone()
                     : propertyName == "iPhoneX"           ? Device::iPhoneX()
                     : propertyName == "Tablet"            ? Device::IsTablet()
                     : propertyName == "AspectBasedTablet" ? Device::Aspect() > 0.7f
                     : propertyName == "LongDevice"        ? Device::Aspect() <= 0.5f
                                                           : false;
  return holds != negate;
}
