#pragma once
#include <deque>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "engine/scene/Component.h"

/// Raises the event that belongs to a number: the one in `slots` at the place that the number has in `map`.
class EventSwitch : public engine::Component {
  DESCRIBED(EventSwitch, engine::Component)

 public:
  std::deque<engine::WiredEvent<>> slots;
  std::vector<std::int32_t> map;

  void Signal(std::int32_t eventId);
};
