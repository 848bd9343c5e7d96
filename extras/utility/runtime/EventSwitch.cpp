#include "utility/runtime/EventSwitch.h"

#include <algorithm>

#include "engine/reflect/Describe.h"

DESCRIBE(EventSwitch) {
  type.Field<&EventSwitch::slots>("slots");
  type.Field<&EventSwitch::map>("map");
  type.Method<&EventSwitch::Signal>("Signal");
}

void EventSwitch::Signal(std::int32_t eventId) {
  const auto place = static_cast<std::size_t>(std::find(map.begin(), map.end(), eventId) - map.begin());
  if (place < map.size() && place < slots.size()) slots[place]();
}
