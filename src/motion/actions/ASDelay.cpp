#include "motion/actions/ASDelay.h"

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"

using namespace engine;

namespace ElbrinExtra::ActionSequence {

DESCRIBE(ASDelay) {
  type.Field<&ASDelay::rndTime>("rndTime");
  type.Field<&ASDelay::time>("time");
  type.Field<&ASDelay::timeRange>("timeRange");
  type.Field<&ASDelay::realtime>("realtime");
}

float ASDelay::Duration() const { return rndTime ? Random::Shared().Range(timeRange.x, timeRange.y) : time; }

void ASDelay::DoBegin() {
  remainingTime_ = Duration();
  TryResume();
}

void ASDelay::TryResume() {
  countdown_.Stop();
  if (!remainingTime_ || !IsActiveAndEnabled()) return;
  if (*remainingTime_ > 0) {
    countdown_ = StartRoutine(Countdown());
  } else {
    End();
  }
}

Routine ASDelay::Countdown() {
  float passed;
  do {
    co_await NextFrame();
    passed = realtime ? Time().realDelta : Time().delta;
    *remainingTime_ -= passed;
  } while (*remainingTime_ > passed / 100);  // no frame more for a rounding
  End();
}

void ASDelay::End() {
  remainingTime_.reset();
  Finish();
}

void ASDelay::DoStop() {
  countdown_.Stop();
  remainingTime_.reset();
}

}  // namespace ElbrinExtra::ActionSequence
