#pragma once
#include <functional>
#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

// Other forms of what DelayedActions.h has. Here too, an action ends with its component `c` without a call.

namespace ElbrinExtra::ObjectExtensions {

/// Waits as `co_await wait` does (`engine::Seconds(1)`, `engine::NextFrame()`, `engine::Until(...)`, a
/// CustomWait), then calls.
template <class W> engine::Routine WaitRoutine(W wait, std::function<void()> onComplete) {
  co_await wait;
  if (onComplete) onComplete();
}
template <class W>
engine::RoutineHandle QURNWait(engine::Component& c, W wait, std::function<void()> onComplete) {
  return c.StartRoutine(WaitRoutine(std::move(wait), std::move(onComplete)));
}

/// With no time to wait, it calls before this returns when `realtime`, else in the next frame.
engine::RoutineHandle QURNWait(engine::Component& c, float time, bool realtime,
                               std::function<void()> onComplete);

}  // namespace ElbrinExtra::ObjectExtensions

namespace Tavomir::Utilities {

// These do nothing, silently, while the object of `c` is inactive.

engine::RoutineHandle DelayAction(engine::Component& c, float time, std::function<void()> action);
void DoInNextFrame(engine::Component& c, std::function<void()> action);

engine::Routine delayAction(float time, std::function<void()> action);
engine::Routine doInNextFrame(std::function<void()> action);

/// Takes one period off each angle that is greater than it.
glm::vec3 RepeatPeriod(glm::vec3 eulerAngles, float period = 360);

}  // namespace Tavomir::Utilities
