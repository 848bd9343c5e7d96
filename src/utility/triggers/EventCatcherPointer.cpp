#include "utility/triggers/EventCatcherPointer.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(EventCatcherPointer) {
  type.Field<&EventCatcherPointer::pointerEnter>("pointerEnter");
  type.Field<&EventCatcherPointer::pointerDown>("pointerDown");
  type.Field<&EventCatcherPointer::pointerClick>("pointerClick");
  type.Field<&EventCatcherPointer::pointerUp>("pointerUp");
  type.Field<&EventCatcherPointer::pointerExit>("pointerExit");
}

}  // namespace ElbrinExtra
