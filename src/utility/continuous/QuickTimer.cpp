#include "utility/continuous/QuickTimer.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/CustomWait.h"

using engine::Routine;

namespace ElbrinExtra {

DESCRIBE(QuickTimer) {
  type.Field<&QuickTimer::playOnce>("playOnce");
  type.Field<&QuickTimer::delayType>("delayType");
  type.Field<&QuickTimer::delay>("delay");
  type.Field<&QuickTimer::timerType>("timerType");
  type.Field<&QuickTimer::time>("time");
  type.Field<&QuickTimer::onStart>("onStart");
  type.Field<&QuickTimer::onComplete>("onComplete");
  type.Field<&QuickTimer::blocked>("blocked");
  type.Field<&QuickTimer::timeScale>("timeScale");
}

void QuickTimer::OnEnable() {
  StopAllRoutines();  // it may have been off while its object was active
  if (!blocked) StartRoutine(Run());
}

/// Both waits in one routine, so that no frame is lost between them.
Routine QuickTimer::Run() {
  for (const bool isDelay : {true, false}) {
    const float length = (isDelay ? delay : time).Rnd();
    switch (isDelay ? delayType : timerType) {
      case WaitType::EndOfFrame:
        co_await engine::EndOfFrame();
        break;
      case WaitType::PhysicsStep:
        co_await engine::PhysicsStep();
        break;
      case WaitType::NextFrame:
        co_await engine::NextFrame();
        break;
      case WaitType::NextFrames:
        for (int i = 0; static_cast<float>(i) < length; ++i) co_await engine::NextFrame();
        break;
      case WaitType::Seconds: {
        WaitForSecondsScaled wait(length, [this] { return timeScale; });
        co_await wait;
        break;
      }
      case WaitType::SecondsRealtime: {
        WaitForSecondsRealtimeScaled wait(length, [this] { return timeScale; });
        co_await wait;
        break;
      }
    }
    if (isDelay) onStart();
  }
  if (playOnce) blocked = true;
  onComplete();
}

}  // namespace ElbrinExtra
