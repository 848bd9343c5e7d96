#include "utility/runtime/TimeUtils.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"

using engine::Clock;
using engine::DateTime;
using engine::Format;
using engine::TimeSpan;

namespace TimeUtils {

std::int64_t CurrentTicks() { return Clock::Current().LocalNow().ticks - Epoch.ticks; }
double CurrentSeconds() { return TicksToSeconds(CurrentTicks()); }
std::int64_t CurrentTicksUtc() { return Clock::Current().UtcNow().ticks - EpochUtc.ticks; }
double CurrentSecondsUtc() { return TicksToSeconds(CurrentTicksUtc()); }

double TicksToSeconds(std::int64_t ticks) { return static_cast<double>(ticks) / TimeSpan::kTicksPerSecond; }
std::int64_t SecondsToTicks(double seconds) { return engine::ToLong(seconds * TimeSpan::kTicksPerSecond); }
DateTime TicksToDateTime(std::int64_t ticks) { return Epoch + TimeSpan{ticks}; }
DateTime SecondsToDateTime(double seconds) { return Epoch + TimeSpan::FromSeconds(seconds); }
std::int64_t DateTimeToTicks(DateTime date) { return date.ticks - Epoch.ticks; }
double Timestamp(DateTime date) { return TicksToSeconds(DateTimeToTicks(date)); }

double TimespanSeconds(std::int64_t ticks, std::int64_t lastTicks) {
  return TicksToSeconds(ticks - lastTicks);
}
double TimespanHours(std::int64_t ticks, std::int64_t lastTicks) {
  return static_cast<double>(ticks - lastTicks) / TimeSpan::kTicksPerHour;
}
double TimespanDays(std::int64_t ticks, std::int64_t lastTicks) {
  return static_cast<double>(ticks - lastTicks) / TimeSpan::kTicksPerDay;
}

double DayOffset(DateTime date) { return date.TimeOfDay().TotalSeconds(); }
double HourOffset(DateTime date) { return std::fmod(DayOffset(date), 3600); }
double MinuteOffset(DateTime date) { return std::fmod(DayOffset(date), 60); }
SecuredDouble TillMidnightTime() { return 86400 - DayOffset(Clock::Current().LocalNow()); }

std::string FormatTimeSpan(double seconds) {
  const TimeSpan span{SecondsToTicks(seconds)};
  if (span.Hours() > 0) return Format("{0:00}:{1:00}:{2:00}", span.Hours(), span.Minutes(), span.Seconds());
  return Format("{0:00}:{1:00}", span.Minutes(), span.Seconds());
}

std::string FormatFullSimple(double seconds) {
  const TimeSpan span = TimeSpan::FromSeconds(seconds);
  const std::string time = Format("{0:00}:{1:00}:{2:00}", span.Hours(), span.Minutes(), span.Seconds());
  return span.Days() < 1 ? time : Format("{0}d {1}", span.Days(), time);
}

std::string FormatFullFromEpoch(double seconds) {
  return engine::ToText(DateTime{TimeSpan::FromSeconds(seconds).ticks}, "HH:mm:ss dd/MM/yyyy");
}

}  // namespace TimeUtils
