#pragma once
#include <cstdint>
#include <string_view>

namespace ElbrinExtra {

/// A unit of time and what it is called. A month has 30 days, a year 365.25.
struct TimeInterval {
  std::int64_t ticks;
  std::string_view name, abbr;

  static const TimeInterval Tick, Ms, Sec, Min, Hour, Day, Month, Year;
};

inline constexpr TimeInterval TimeInterval::Tick{1, "tick", "tk"};
inline constexpr TimeInterval TimeInterval::Ms{10'000, "millisecond", "ms"};
inline constexpr TimeInterval TimeInterval::Sec{10'000'000, "second", "s"};
inline constexpr TimeInterval TimeInterval::Min{60 * Sec.ticks, "minute", "m"};
inline constexpr TimeInterval TimeInterval::Hour{60 * Min.ticks, "hour", "h"};
inline constexpr TimeInterval TimeInterval::Day{24 * Hour.ticks, "day", "D"};
inline constexpr TimeInterval TimeInterval::Month{30 * Day.ticks, "month", "M"};
inline constexpr TimeInterval TimeInterval::Year{1461 * Day.ticks / 4, "year", "Y"};

}  // namespace ElbrinExtra
