#include "utility/triggers/EventCatcherAnimation.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(EventCatcherAnimation) {
  type.Field<&EventCatcherAnimation::stringEvents>("stringEvents");
  type.Field<&EventCatcherAnimation::floatEvents>("floatEvents");
  type.Field<&EventCatcherAnimation::stringFloatEvents>("stringFloatEvents");
  type.Method<&EventCatcherAnimation::AnimEventString>("AnimEventString");
  type.Method<&EventCatcherAnimation::AnimEventFloat>("AnimEventFloat");
  type.Method<&EventCatcherAnimation::AnimEventStringFloat>("AnimEventStringFloat");
}

}  // namespace ElbrinExtra
