#pragma once
#include <compare>
#include <cstdint>

namespace engine {

/// A length of time in ticks of 100 nanoseconds. Its components all have the sign of the whole.
struct TimeSpan {
  static constexpr std::int64_t kTicksPerMillisecond = 10'000;
  static constexpr std::int64_t kTicksPerSecond = 10'000'000;
  static constexpr std::int64_t kTicksPerMinute = 60 * kTicksPerSecond;
  static constexpr std::int64_t kTicksPerHour = 60 * kTicksPerMinute;
  static constexpr std::int64_t kTicksPerDay = 24 * kTicksPerHour;

  std::int64_t ticks = 0;

  /// Rounded to the nearest millisecond.
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMilliseconds(double milliseconds);

  int Days() const { return static_cast<int>(ticks / kTicksPerDay); }
  int Hours() const { return static_cast<int>(ticks / kTicksPerHour % 24); }
  int Minutes() const { return static_cast<int>(ticks / kTicksPerMinute % 60); }
  int Seconds() const { return static_cast<int>(ticks / kTicksPerSecond % 60); }
  int Milliseconds() const { return static_cast<int>(ticks / kTicksPerMillisecond % 1000); }
  double TotalSeconds() const { return static_cast<double>(ticks) / kTicksPerSecond; }

  auto operator<=>(const TimeSpan&) const = default;
  TimeSpan operator-() const { return {-ticks}; }
  friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return {a.ticks + b.ticks}; }
  friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return {a.ticks - b.ticks}; }
};

enum class DateKind : std::uint8_t { Unspecified, Utc, Local };

/// A date and time of day: ticks since 0001-01-01 00:00, and on which clock's face they were read.
/// Comparison and subtraction look at the ticks alone.
struct DateTime {
  std::int64_t ticks = 0;
  DateKind kind = DateKind::Unspecified;

  static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                     DateKind kind = DateKind::Unspecified);

  int Year() const;
  int Month() const;  // from 1
  int Day() const;    // from 1
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int DayOfWeek() const;  // 0 is Sunday
  TimeSpan TimeOfDay() const { return {ticks % TimeSpan::kTicksPerDay}; }
  DateTime Date() const { return {ticks - ticks % TimeSpan::kTicksPerDay, kind}; }

  friend bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
  friend auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
  friend DateTime operator+(DateTime a, TimeSpan b) { return {a.ticks + b.ticks, a.kind}; }
  friend DateTime operator-(DateTime a, TimeSpan b) { return {a.ticks - b.ticks, a.kind}; }
  friend TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
};

}  // namespace engine
