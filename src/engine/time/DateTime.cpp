/*
 * Converts between calendar dates and ticks since the first day of year 1, with std::chrono doing
 * the calendar. DateTime::Of goes from fields to ticks, and Calendar goes back for Year, Month and
 * Day. The TimeSpan functions make ticks from floating amounts.
 */
#include "engine/time/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <stdexcept>

#include "engine/base/Numbers.h"

namespace engine {
namespace {

using Days = std::chrono::sys_days;

constexpr Days kFirstDay = std::chrono::year(1) / 1 / 1;

std::chrono::year_month_day Calendar(DateTime date) {
  return Days(kFirstDay + std::chrono::days(date.ticks / TimeSpan::kTicksPerDay));
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) { return FromMilliseconds(seconds * 1000); }

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) {
  // The limit lies just below the int64 range, so huge amounts are held there and the
  // multiplication cannot overflow.
  constexpr double most = 9.2e18 / kTicksPerMillisecond;
  return {ToLong(std::clamp(std::round(milliseconds), -most, most)) * kTicksPerMillisecond};
}

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, DateKind kind) {
  const std::chrono::year_month_day date{std::chrono::year(year),
                                         std::chrono::month(static_cast<unsigned>(month)),
                                         std::chrono::day(static_cast<unsigned>(day))};
  // ok() knows the lengths of months and leap years, so 30 February is refused here.
  if (!date.ok() || year < 1 || year > 9999 || hour < 0 || hour > 23 || minute < 0 || minute > 59 ||
      second < 0 || second > 59) {
    throw std::out_of_range("no such date");
  }
  // Whole days come first, then the time of day: 2 January of year 1 at 01:00 is 900,000,000,000
  // ticks.
  return {(Days(date) - kFirstDay).count() * TimeSpan::kTicksPerDay + hour * TimeSpan::kTicksPerHour +
              minute * TimeSpan::kTicksPerMinute + second * TimeSpan::kTicksPerSecond,
          kind};
}

int DateTime::Year() const { return static_cast<int>(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).day())); }

int DateTime::DayOfWeek() const {
  return static_cast<int>((ticks / TimeSpan::kTicksPerDay + 1) % 7);  // the first day was a Monday
}

}  // namespace engine
