#pragma once
#include <functional>
#include <vector>

#include "engine/reflect/WiredEvent.h"

namespace ElbrinExtra::EventUtils {

/// Gives `modification` the calls that files have wired to the event. What it makes of them holds when it
/// says true.
inline void ModifyCallList(engine::WiredCalls& event,
                           const std::function<bool(std::vector<engine::WiredCall>&)>& modification) {
  auto calls = event.calls;
  if (modification && modification(calls)) event.calls = std::move(calls);
}

}  // namespace ElbrinExtra::EventUtils
