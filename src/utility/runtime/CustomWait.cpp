/*
 * Decides at each asking whether a wait goes on. The countdown lowers its number first and then
 * tests it, while the waits in seconds test first and then add the time.
 */
#include "utility/runtime/CustomWait.h"

#include <memory>

#include "engine/base/Numbers.h"
#include "engine/time/FrameTime.h"

WaitForCountdown::WaitForCountdown(int frames) : deduction_([] { return 1.0f; }) {
  // The getter and the setter are separate functions, so they share one number through the
  // pointer.
  const auto count = std::make_shared<int>(frames);
  getter_ = [count] { return static_cast<float>(*count); };
  setter_ = [count](float value) { *count = engine::ToInt(value); };
}

WaitForCountdown::WaitForCountdown(std::function<float()> getter, std::function<void(float)> setter,
                                   std::function<float()> deduction)
    : getter_(std::move(getter)), setter_(std::move(setter)), deduction_(std::move(deduction)) {}

bool WaitForCountdown::KeepWaiting() {
  if (setter_) {
    const float before = getter_ ? getter_() : 0;
    setter_(before - (deduction_ ? deduction_() : engine::Time().delta));
  }
  // A count of 3 is lowered to 2, 1 and 0, so the third asking ends the wait. Without a getter the
  // first one does.
  return getter_ && getter_() > 0;
}

bool WaitForSecondsScaled::Count(float seconds) {
  // Compares the time before this step: a duration of 1 in steps of 0.5 ends at the third asking.
  const float before = waitedTime_;
  waitedTime_ += seconds * (timeScaleGetter_ ? timeScaleGetter_() : 1);
  return before < duration_;
}

bool WaitForSecondsScaled::KeepWaiting() { return Count(engine::Time().delta); }
bool WaitForSecondsRealtimeScaled::KeepWaiting() { return Count(engine::Time().realDelta); }
