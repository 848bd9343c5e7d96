#include "utility/presentation/DisplayTimer.h"

#include "engine/reflect/Describe.h"
#include "engine/time/Clock.h"
#include "utility/presentation/TextSetter.h"
#include "utility/runtime/UtcTimeUtils.h"

using namespace engine;

DESCRIBE(DisplayTimer) {
  type.Field<&DisplayTimer::textSetter>("textSetter");
  type.Field<&DisplayTimer::format>("format");
  type.Field<&DisplayTimer::type>("type");
  type.Field<&DisplayTimer::allowNegativeTime>("allowNegativeTime");
  type.Method<&DisplayTimer::Refresh>("Refresh");
}

DateTime DisplayTimer::TargetTime() const {
  if (manualTargetTime_) return *manualTargetTime_;
  const DateTime now = Clock::Current().LocalNow();
  if (type == Type::Manual) return now;
  const std::int64_t round = type == Type::NextHour ? TimeSpan::kTicksPerHour : TimeSpan::kTicksPerDay;
  return ElbrinExtra::TimeUtils::Trim(now, round) + TimeSpan{round};
}

void DisplayTimer::SetTargetTime(DateTime date) {
  manualTargetTime_ = date;
  Refresh();
}

void DisplayTimer::Refresh() {
  TimeSpan left = TargetTime() - Clock::Current().LocalNow();
  if (left < TimeSpan() && !allowNegativeTime) left = -left;
  if (textSetter) textSetter->Set(ToText(left, format));
}

void DisplayTimer::OnEnable() {
  StopAllRoutines();  // it may have been off while its object was active
  StartRoutine(Run());
}

Routine DisplayTimer::Run() {
  for (;;) {
    Refresh();
    co_await RealSeconds(1);
  }
}
