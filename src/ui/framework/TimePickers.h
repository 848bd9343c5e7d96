#pragma once
#include "engine/time/DateTime.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane {

/// A length of time that a designer chose, in ticks of 100 nanoseconds.
struct TimeSpanPicker {
  DESCRIBED(TimeSpanPicker)

  std::int64_t ticks = 0;

  TimeSpanPicker() = default;
  TimeSpanPicker(double seconds) : ticks(TimeUtils::SecondsToTicks(seconds)) {}  // NOLINT: stands for them
  std::int64_t Ticks() const { return ticks; }
  double Seconds() const { return TimeUtils::TicksToSeconds(ticks); }
  engine::TimeSpan TimeSpan() const { return {ticks}; }
};

/// A date that a designer chose, in ticks since 1970 on the local clock.
struct DateTimePicker {
  DESCRIBED(DateTimePicker)

  std::int64_t ticks = 0;

  std::int64_t Ticks() const { return ticks; }
  double Seconds() const { return TimeUtils::TicksToSeconds(ticks); }
  engine::DateTime DateTime() const { return TimeUtils::Epoch + engine::TimeSpan{ticks}; }
};

}  // namespace Corvane
