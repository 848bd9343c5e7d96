#pragma once

namespace Tavomir {

/// Lets something happen at most once per interval.
class IntervalLimiter {
 public:
  void Setup(float interval) { interval_ = interval; }
  /// Says whether it may happen now; if so, the gate closes.
  bool ShouldContinue();
  /// The gate opens with the first update that finds the whole interval counted.
  void Update(float deltaTime);

 private:
  float interval_ = 0, time_ = 0;
  bool waiting_ = false;
};

}  // namespace Tavomir
