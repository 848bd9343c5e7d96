#pragma once
#include <functional>

#include "engine/routine/Routine.h"

/// A wait that is asked whether it goes on: at once, then once a frame. Give it a name before it is awaited:
/// `WaitForCountdown wait(10); co_await wait;`
class CustomWait {
 public:
  virtual ~CustomWait() = default;
  virtual bool KeepWaiting() = 0;
  auto operator co_await() & {
    return engine::Until([this] { return !KeepWaiting(); });
  }
};

/// Counts something down to 0 that its owner can read and change meanwhile.
class WaitForCountdown final : public CustomWait {
 public:
  /// A number of its own, which each asking lowers by 1.
  explicit WaitForCountdown(int frames);
  /// Without a `deduction` the count is in seconds of game time.
  WaitForCountdown(std::function<float()> getter, std::function<void(float)> setter,
                   std::function<float()> deduction = {});
  bool KeepWaiting() override;

 private:
  std::function<float()> getter_;
  std::function<void(float)> setter_;
  std::function<float()> deduction_;
};

/// Seconds that pass faster or slower as `timeScale` says; it ends with the first asking that finds all of
/// them counted.
class WaitForSecondsScaled : public CustomWait {
 public:
  explicit WaitForSecondsScaled(float duration, std::function<float()> timeScale = {})
      : duration_(duration), timeScaleGetter_(std::move(timeScale)) {}
  bool KeepWaiting() override;

 protected:
  bool Count(float seconds);

 private:
  float duration_, waitedTime_ = 0;
  std::function<float()> timeScaleGetter_;
};

/// The same in real time.
class WaitForSecondsRealtimeScaled final : public WaitForSecondsScaled {
 public:
  using WaitForSecondsScaled::WaitForSecondsScaled;
  bool KeepWaiting() override;
};
