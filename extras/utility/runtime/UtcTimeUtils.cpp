#include "utility/runtime/UtcTimeUtils.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "utility/runtime/SuperLog.h"

using engine::Clock;
using engine::DateTime;
using engine::TimeSpan;

namespace ElbrinExtra::TimeUtils {

DateTime CurrentTime() { return Clock::Current().UtcNow(); }
std::int64_t CurrentTicks() { return CurrentTime().ticks; }

double TickToSecond(std::int64_t ticks) { return TimeSpan{ticks}.TotalSeconds(); }
double TickToMillisec(std::int64_t ticks) {
  return static_cast<double>(ticks) / TimeSpan::kTicksPerMillisecond;
}
std::int64_t HourToTick(double hour) { return SecondToTick(hour * 3600); }
std::int64_t MinuteToTick(double min) { return SecondToTick(min * 60); }
std::int64_t SecondToTick(double sec) { return TimeSpan::FromSeconds(sec).ticks; }

std::string UnitsString(std::int64_t ticks, int maxUnits) {
  const TimeSpan span{ticks};
  const std::pair<int, char> units[] = {
      {span.Days(), 'd'}, {span.Hours(), 'h'}, {span.Minutes(), 'm'}, {span.Seconds(), 's'}};
  std::string text;
  for (const auto& [amount, letter] : units) {
    if (amount == 0 || maxUnits-- <= 0) continue;
    if (!text.empty()) text += ' ';
    text += std::to_string(amount) + letter;
  }
  return text;
}

DateTime Trim(DateTime date, std::int64_t roundTicks) {
  return {date.ticks - date.ticks % roundTicks, date.kind};
}

std::string HoursDisplayTime(double seconds) {
  const double hours = std::floor(seconds / 3600);
  const double rest = seconds - hours * 3600;
  const double minutes = std::floor(rest / 60);
  return engine::Format("{0:00}:{1:00}:{2:00}", hours, minutes, rest - minutes * 60);
}

QuickStopwatch::QuickStopwatch(std::string label)
    : label_(std::move(label)), start_(Clock::Current().RealSeconds()) {}

std::int64_t QuickStopwatch::StopAndPrint() {
  if (!milliseconds_) milliseconds_ = engine::ToLong((Clock::Current().RealSeconds() - start_) * 1000);
  SuperLog::Log(engine::Format("{0} took {1} ms", label_, *milliseconds_), nullptr, "Stopwatch",
                engine::Color{0.5f, 0.5f, 0.5f});
  return *milliseconds_;
}

QuickStopwatch BeginStopwatch(std::string label) { return QuickStopwatch(std::move(label)); }

}  // namespace ElbrinExtra::TimeUtils
