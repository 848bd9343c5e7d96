#pragma once
#include <cstdint>
#include <string>

#include "engine/time/DateTime.h"
#include "model/values/SecuredDouble.h"

/// The device's clock as the game counts it: ticks (of 100 nanoseconds) or seconds from 1970-01-01 00:00 to a
/// reading of the same clock face. In local time that is Unix time plus the offset from UTC, so it jumps with
/// that offset.
namespace TimeUtils {

inline constexpr engine::DateTime Epoch{621'355'968'000'000'000, engine::DateKind::Local};
inline constexpr engine::DateTime EpochUtc{Epoch.ticks, engine::DateKind::Utc};

std::int64_t CurrentTicks();
double CurrentSeconds();
std::int64_t CurrentTicksUtc();
double CurrentSecondsUtc();

double TicksToSeconds(std::int64_t ticks);
std::int64_t SecondsToTicks(double seconds);
engine::DateTime TicksToDateTime(std::int64_t ticks);
engine::DateTime SecondsToDateTime(double seconds);  // to the nearest millisecond
std::int64_t DateTimeToTicks(engine::DateTime date);
double Timestamp(engine::DateTime date);

// From `lastTicks` to `ticks`.
double TimespanSeconds(std::int64_t ticks, std::int64_t lastTicks);
double TimespanHours(std::int64_t ticks, std::int64_t lastTicks);
double TimespanDays(std::int64_t ticks, std::int64_t lastTicks);

// Seconds since the day, the hour and the minute of the date began.
double DayOffset(engine::DateTime date);
double HourOffset(engine::DateTime date);
double MinuteOffset(engine::DateTime date);
/// Seconds until the next local midnight.
SecuredDouble TillMidnightTime();

/// 02:05, or 01:02:05 from an hour on. Whole days are not shown.
std::string FormatTimeSpan(double seconds);
/// 01:02:05, or 1d 01:01:01 from a day on.
std::string FormatFullSimple(double seconds);
/// The date so many seconds after the beginning of the year 1: 10:20:30 31/12/2026
std::string FormatFullFromEpoch(double seconds);

}  // namespace TimeUtils
