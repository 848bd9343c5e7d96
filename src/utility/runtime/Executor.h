#pragma once
#include <functional>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Runs timed work for code that has no component of its own. A scene brings it; the first to wake is the
/// instance.
class Executor : public engine::Component {
  DESCRIBED(Executor, engine::Component)

 public:
  static Executor* Instance();

  /// After `delay` seconds, and never inside this call.
  engine::RoutineHandle Delay(float delay, std::function<void()> callback, bool isRealtime = false);
  /// At once, and again after each `delay`, or each frame.
  engine::RoutineHandle RunUpdate(std::function<void()> func, float delay = 0);
  /// The same at the end of frames, first after a `delay`.
  engine::RoutineHandle RunLateUpdate(std::function<void()> func, float delay = 0);
  /// Tells each frame how much of `duration` has passed, from 0 on; once it is over, `onComplete` comes.
  engine::RoutineHandle Run(std::function<void(float progress)> func, float duration, bool realtime,
                            std::function<void()> onComplete = {});
  /// At once and after each `period`, without end; `func` is told the period.
  engine::RoutineHandle ScheduleRepeat(std::function<void(float)> func, float period, bool realtime);
  /// At 0, `period`, 2 * `period` ... up to `duration`; one period after the last, `onComplete` comes.
  engine::RoutineHandle ScheduleRepeat(std::function<void()> func, float duration, float period,
                                       bool realtime, std::function<void()> onComplete = {});
  void ExecuteOnEndFrame(std::function<void()> func);
  /// Asks at once, then once a frame.
  void WaitUntil(std::function<bool()> condition, std::function<void()> callback);

  void OnWake() override;
};
