#include "utility/runtime/PeriodicTrigger.h"

#include "engine/reflect/Describe.h"

DESCRIBE(PeriodicTrigger) {
  type.Field<&PeriodicTrigger::rate>("rate");
  type.Field<&PeriodicTrigger::action>("action");
}

engine::Routine PeriodicTrigger::Trigger(float seconds) {
  for (;;) {
    action();
    co_await engine::Seconds(seconds);
  }
}
