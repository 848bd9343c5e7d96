#include "ui/framework/TimeFormatter.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "ui/framework/T.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane {

DESCRIBE(TimeFormatter::Component) {
  type.Field<&Component::visible>("visible");
  type.Field<&Component::nonZero>("nonZero");
  type.Field<&Component::must0>("must0");
  type.Field<&Component::format>("format");
}
DESCRIBE(TimeFormatter) {
  type.Field<&TimeFormatter::format>("format");
  type.Field<&TimeFormatter::separator>("separator");
  type.Field<&TimeFormatter::byLanguage>("byLanguage");
  type.Field<&TimeFormatter::total>("total");
  type.Field<&TimeFormatter::converter>("converter");
  type.Field<&TimeFormatter::target>("target");
  type.Field<&TimeFormatter::day>("day");
  type.Field<&TimeFormatter::hour>("hour");
  type.Field<&TimeFormatter::minute>("minute");
  type.Field<&TimeFormatter::second>("second");
  type.Method<&TimeFormatter::SetRemaining>("Remaining");
  type.Method<&TimeFormatter::SetRemainingFloat>("RemainingFloat");
  type.Method<&TimeFormatter::SetRemainingSecured>("RemainingSecured");
}

void TimeFormatter::SetRemaining(double seconds) {
  if (!std::exchange(initialized_, true)) target.Setup();
  target.SetValue(converter.Convert(Format(seconds)));
}

std::string TimeFormatter::Format(double seconds) const {
  constexpr struct {
    std::int64_t ticks;
    const char *compact, *one, *many;
  } units[] = {{engine::TimeSpan::kTicksPerDay, "Time/d", "Time/day", "Time/days"},
               {engine::TimeSpan::kTicksPerHour, "Time/h", "Time/hour", "Time/hours"},
               {engine::TimeSpan::kTicksPerMinute, "Time/m", "Time/min", "Time/mins"},
               {engine::TimeSpan::kTicksPerSecond, "Time/s", "Time/sec", "Time/secs"}};
  const engine::TimeSpan span{TimeUtils::SecondsToTicks(seconds)};
  const int parts[] = {span.Days(), span.Hours(), span.Minutes(), span.Seconds()};
  const auto value = [&](int unit) -> engine::Value {
    if (total) return static_cast<double>(span.ticks) / static_cast<double>(units[unit].ticks);
    return parts[unit];
  };

  const auto asSpoken = [](const auto& a, const auto& b) { return T::Say("Time/{X} {Y}", a, b); };
  std::string text;
  bool isFirst = true;
  const auto components = Components();
  for (int i = 0; i < 4; ++i) {
    const Component& component = *components[i];
    const engine::Value number = value(i);
    const int other = static_cast<int>(component.must0);
    if (!component.visible || (component.nonZero && number.Number() == 0)) continue;
    if (other >= 0 && other < 4 && value(other).Number() != 0) continue;
    const char* name = format == Mode::CompactUnit ? units[i].compact
                       : number.Number() > 1       ? units[i].many
                                                   : units[i].one;
    const std::string unit = format == Mode::Number ? std::string() : T::Say(name);
    const std::string part =
        byLanguage ? asSpoken(number, unit) : engine::Format(component.format, number, unit);
    text = std::exchange(isFirst, false) ? part : byLanguage ? asSpoken(text, part) : text + separator + part;
  }
  return text;
}

}  // namespace Corvane
