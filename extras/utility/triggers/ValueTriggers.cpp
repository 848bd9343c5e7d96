#include "utility/triggers/ValueTriggers.h"

namespace ElbrinExtra {

DESCRIBE(AValueTrigger) {}
DESCRIBE(BoolTrigger) {}
DESCRIBE(IntTrigger) {}
DESCRIBE(FloatTrigger) {}
DESCRIBE(StringTrigger) {}

DESCRIBE(NumberCompareTrigger) {
  type.Field<&NumberCompareTrigger::comparison>("comparison");
  type.Field<&NumberCompareTrigger::compareAgainst>("compareAgainst");
}

}  // namespace ElbrinExtra
