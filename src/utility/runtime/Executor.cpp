/*
 * Runs delayed, repeated and gradual work as routines on one component, so that code without a
 * component of its own can use them through Instance(). The methods start either the local
 * routines or those of Extensions. The repeated functions are called without a test and must not
 * be empty, while `onComplete` may be.
 */
#include "utility/runtime/Executor.h"

#include <limits>

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "utility/runtime/DelayedActions.h"

using namespace engine;

namespace {

Routine UpdateRoutine(std::function<void()> func, float delay) {
  for (;;) {
    // The first call comes before any wait, unlike in LateUpdateRoutine.
    func();
    co_await Seconds(delay);
  }
}

Routine LateUpdateRoutine(std::function<void()> func, float delay) {
  for (;;) {
    // The delay passes first and then the rest of that frame, so even a delay of 0 calls at the
    // end of a frame.
    co_await Seconds(delay);
    co_await EndOfFrame();
    func();
  }
}

Routine ProgressRoutine(std::function<void(float)> func, float duration, bool realtime,
                        std::function<void()> onComplete) {
  // A duration of 1 with frames of 0.4 calls with 0, 0.4 and 0.8, then completes: 1 is passed only
  // when the time lands on it exactly.
  for (float t = 0; t <= duration;) {
    // A duration of 0 would divide 0 by 0, so it passes 1 at once.
    func(duration > 0 ? t / duration : 1);
    t += realtime ? Time().realDelta : Time().delta;
    co_await NextFrame();
  }
  if (onComplete) onComplete();
}

Routine RepeatRoutine(std::function<void()> func, float duration, float period, bool realtime,
                      std::function<void()> onComplete) {
  // `n` counts nominal periods, not measured time. A duration of 1 and a period of 0.5 give three
  // calls, at 0, 0.5 and 1, and completion follows one more period later. With a finite duration
  // the period must be above 0, or `n` gets nowhere.
  for (float n = 0; n <= duration; n += period) {
    func();
    if (realtime) {
      co_await RealSeconds(period);
    } else {
      co_await Seconds(period);
    }
  }
  if (onComplete) onComplete();
}

}  // namespace

DESCRIBE(Executor) {}

Executor* Executor::Instance() { return Static<Ref<Executor>>().Get(); }

void Executor::OnWake() {
  // The first to wake becomes the instance; a later one does not replace it while it is there.
  if (!Instance()) Static<Ref<Executor>>() = this;
}

RoutineHandle Executor::Delay(float delay, std::function<void()> callback, bool isRealtime) {
  return Extensions::Delay(*this, delay, std::move(callback), isRealtime);
}

RoutineHandle Executor::RunUpdate(std::function<void()> func, float delay) {
  return StartRoutine(UpdateRoutine(std::move(func), delay));
}

RoutineHandle Executor::RunLateUpdate(std::function<void()> func, float delay) {
  return StartRoutine(LateUpdateRoutine(std::move(func), delay));
}

RoutineHandle Executor::Run(std::function<void(float)> func, float duration, bool realtime,
                            std::function<void()> onComplete) {
  return StartRoutine(ProgressRoutine(std::move(func), duration, realtime, std::move(onComplete)));
}

RoutineHandle Executor::ScheduleRepeat(std::function<void(float)> func, float period, bool realtime) {
  constexpr float forever = std::numeric_limits<float>::infinity();
  // The lambda takes no argument, which selects the other overload. `func` is given the nominal
  // period, not the time that really passed, and with an infinite duration the loop does not end
  // by itself.
  return ScheduleRepeat([func = std::move(func), period] { func(period); }, forever, period, realtime);
}

RoutineHandle Executor::ScheduleRepeat(std::function<void()> func, float duration, float period,
                                       bool realtime, std::function<void()> onComplete) {
  return StartRoutine(RepeatRoutine(std::move(func), duration, period, realtime, std::move(onComplete)));
}

void Executor::ExecuteOnEndFrame(std::function<void()> func) {
  Extensions::WaitForEndOfFrame(*this, [func = std::move(func)] { func(); });
}

// Returns no handle, so the caller has nothing to stop the wait with; the same goes for
// ExecuteOnEndFrame.
void Executor::WaitUntil(std::function<bool()> condition, std::function<void()> callback) {
  Extensions::WaitUntil(*this, std::move(condition), std::move(callback));
}
