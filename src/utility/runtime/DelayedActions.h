#pragma once
#include <functional>

#include "engine/scene/Component.h"

// Actions that come later. Each belongs to a component `c`, and ends with it without a call. An action may
// be left empty.

namespace Extensions {

/// After `delay` seconds, and never inside this call.
engine::RoutineHandle Delay(engine::Component& c, float delay, std::function<void()> action,
                            bool realtime = false);
engine::RoutineHandle WaitForFrames(engine::Component& c, int frames, std::function<void()> action);
engine::RoutineHandle WaitForNextFrame(engine::Component& c, std::function<void()> action);
engine::RoutineHandle WaitForEndOfFrame(engine::Component& c, std::function<void()> action);
/// Asks at once, then once a frame.
engine::RoutineHandle WaitUntil(engine::Component& c, std::function<bool()> predicate,
                                std::function<void()> action);

// The same, not yet started.
engine::Routine IEDalay(float delay, std::function<void()> action, bool realtime = false);
engine::Routine IEWaitForFrames(std::function<void()> action, int frames);
engine::Routine IEWaitForNextFrame(std::function<void()> action);
engine::Routine IEWaitForEndOfFrame(std::function<void()> action);
engine::Routine WaitUntil(std::function<bool()> predicate, std::function<void()> action);

}  // namespace Extensions

namespace Tavomir::Utilities {

/// Tells each frame how much of `time` has passed, beginning inside this call: 0.3, 0.6, 0.9, 1.2 and at the
/// end 1. Does nothing, silently, while the object of `c` is inactive.
engine::RoutineHandle ProgressInTime(engine::Component& c, float time, std::function<void(float)> action,
                                     std::function<void()> onCompleted = {});

engine::Routine progressInTime(float time, std::function<void(float)> action,
                               std::function<void()> onCompleted = {});

}  // namespace Tavomir::Utilities
