#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/time/DateTime.h"

/// The library's own time: UTC, in ticks since the beginning of the year 1.
namespace ElbrinExtra::TimeUtils {

engine::DateTime CurrentTime();
std::int64_t CurrentTicks();

double TickToSecond(std::int64_t ticks);
double TickToMillisec(std::int64_t ticks);
// To the nearest millisecond.
std::int64_t HourToTick(double hour);
std::int64_t MinuteToTick(double min);
std::int64_t SecondToTick(double sec);

/// The largest units that are not 0: "1d 5m".
std::string UnitsString(std::int64_t ticks, int maxUnits = 2);
/// The date, rounded down to a whole multiple of `roundTicks`.
engine::DateTime Trim(engine::DateTime date, std::int64_t roundTicks);
/// Hours, also above 99, minutes and seconds: 100:00:00
std::string HoursDisplayTime(double seconds);

/// Runs from when it is made.
class QuickStopwatch {
 public:
  explicit QuickStopwatch(std::string label);
  /// Stops, logs and returns the whole milliseconds.
  std::int64_t StopAndPrint();

 private:
  std::string label_;
  double start_;
  std::optional<std::int64_t> milliseconds_;
};
QuickStopwatch BeginStopwatch(std::string label);

}  // namespace ElbrinExtra::TimeUtils
