/*
 * Runs actions after a time, some frames or a condition. The routines do the waiting, and the
 * functions that take a component start them on it and return the handle. Actions are taken by
 * value and moved along, because a routine outlives the call that made it.
 */
#include "utility/runtime/DelayedActions.h"

#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

using namespace engine;

// ---- Extensions

Routine Extensions::IEDalay(float delay, std::function<void()> action, bool realtime) {
  if (realtime) {
    co_await RealSeconds(delay);
  } else {
    co_await Seconds(delay);
  }
  if (action) action();
}

Routine Extensions::IEWaitForFrames(std::function<void()> action, int frames) {
  // With 0 frames or fewer nothing is awaited, and the action runs as soon as the routine does.
  for (int i = 0; i < frames; ++i) co_await NextFrame();
  if (action) action();
}

Routine Extensions::IEWaitForNextFrame(std::function<void()> action) {
  // Not a coroutine itself: it hands on the routine of the other function.
  return IEWaitForFrames(std::move(action), 1);
}

Routine Extensions::IEWaitForEndOfFrame(std::function<void()> action) {
  co_await EndOfFrame();
  if (action) action();
}

Routine Extensions::WaitUntil(std::function<bool()> predicate, std::function<void()> action) {
  // The reference stays valid through the wait, since the predicate is a parameter kept in this
  // coroutine's own frame.
  co_await Until([&predicate] { return predicate(); });
  if (action) action();
}

RoutineHandle Extensions::Delay(Component& c, float delay, std::function<void()> action, bool realtime) {
  return c.StartRoutine(IEDalay(delay, std::move(action), realtime));
}

RoutineHandle Extensions::WaitForFrames(Component& c, int frames, std::function<void()> action) {
  return c.StartRoutine(IEWaitForFrames(std::move(action), frames));
}

RoutineHandle Extensions::WaitForNextFrame(Component& c, std::function<void()> action) {
  return c.StartRoutine(IEWaitForNextFrame(std::move(action)));
}

RoutineHandle Extensions::WaitForEndOfFrame(Component& c, std::function<void()> action) {
  return c.StartRoutine(IEWaitForEndOfFrame(std::move(action)));
}

RoutineHandle Extensions::WaitUntil(Component& c, std::function<bool()> predicate,
                                    std::function<void()> action) {
  return c.StartRoutine(WaitUntil(std::move(predicate), std::move(action)));
}

// ---- Utilities

namespace Tavomir {

Routine Utilities::progressInTime(float time, std::function<void(float)> action,
                                  std::function<void()> onCompleted) {
  // Time is added before the first call, so that one already reports a frame's worth of progress.
  // The closing 1 follows a frame after the last step. A `time` of 0 or less skips the loop, and
  // with it the division, and goes straight to 1 and `onCompleted`.
  for (float t = 0; t < time;) {
    t += Time().delta;
    if (action) action(t / time);
    co_await NextFrame();
  }
  if (action) action(1);
  if (onCompleted) onCompleted();
}

RoutineHandle Utilities::ProgressInTime(Component& c, float time, std::function<void(float)> action,
                                        std::function<void()> onCompleted) {
  // Tested just once, before the start: the caller gets an empty handle, and `onCompleted` is not
  // called either.
  if (!c.Owner().IsActive()) return {};
  return c.StartRoutine(progressInTime(time, std::move(action), std::move(onCompleted)));
}

}  // namespace Tavomir
