#include "ui/framework/TimePickers.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(TimeSpanPicker) { type.Field<&TimeSpanPicker::ticks>("ticks"); }
DESCRIBE(DateTimePicker) { type.Field<&DateTimePicker::ticks>("ticks"); }

}  // namespace Corvane
