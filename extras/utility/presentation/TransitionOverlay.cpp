#include "utility/presentation/TransitionOverlay.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/SuperLog.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(TransitionOverlay) { type.Property<&TransitionOverlay::Transitioning>("Transitioning"); }

void TransitionOverlay::Transition(std::function<Routine()> yield, float inTime, float outTime, float preWait,
                                   float postWait, bool realtime) {
  if (Transitioning()) return SuperLog::Log("Already transitioning", this, "GAME", Color{1, 0, 0, 1});
  plan_ = {std::move(yield), inTime, outTime, preWait, postWait, realtime};
  isStarting_ = true;
  routine_ = StartRoutine(Run());
  isStarting_ = false;
}

Routine TransitionOverlay::Run() {
  OnStartTransition();
  RoutineHandle step = StartRoutine(TransitionIn(plan_.inTime, plan_.realtime));
  co_await Ended(step);
  step = StartRoutine(Pause(plan_.preWait));
  co_await Ended(step);
  if (plan_.yield) {
    step = StartRoutine(plan_.yield());
    co_await Ended(step);
  }
  step = StartRoutine(Pause(plan_.postWait));
  co_await Ended(step);
  step = StartRoutine(TransitionOut(plan_.outTime, plan_.realtime));
  co_await Ended(step);
  OnEndTransition();
}

Routine TransitionOverlay::Pause(float seconds) {
  if (seconds <= 0) co_return;
  if (plan_.realtime) {
    co_await RealSeconds(seconds);
  } else {
    co_await Seconds(seconds);
  }
}

}  // namespace ElbrinExtra
