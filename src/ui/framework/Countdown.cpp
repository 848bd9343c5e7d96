#include "ui/framework/Countdown.h"

#include <algorithm>
#include <cmath>

#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "ui/framework/T.h"
#include "utility/runtime/TimeUtils.h"

namespace Corvane {

DESCRIBE(Countdown) {
  type.Field<&Countdown::minutes>("minutes");
  type.Property<&Countdown::Remaining, &Countdown::SetRemaining>("Remaining");
}

void Countdown::SetRemaining(double seconds) {
  end_ = engine::Clock::Current().RealSeconds() + seconds;
  shown_ = -1;
  OnFrame();
}

double Countdown::Remaining() const { return std::max(end_ - engine::Clock::Current().RealSeconds(), 0.0); }

std::string Countdown::Format(double seconds) {
  const engine::TimeSpan span{TimeUtils::SecondsToTicks(seconds)};
  if (span.Days() > 0 || span.Hours() > 0) return Rough(seconds);
  return engine::Format("{0}:{1:00}", span.Minutes(), span.Seconds());
}

std::string Countdown::Rough(double seconds) {
  const engine::TimeSpan span{TimeUtils::SecondsToTicks(seconds)};
  const auto say = [](int a, const char* aUnit, int b, const char* bUnit) {
    const std::string text = T::Say("Time/{X} {Y}", a, T::Say(aUnit));
    return b > 0 ? T::Say("Time/{X} {Y}", text, T::Say("Time/{X} {Y}", b, T::Say(bUnit))) : text;
  };
  if (span.Days() > 0) return say(span.Days(), "Time/d", span.Hours(), "Time/h");
  if (span.Hours() > 0) return say(span.Hours(), "Time/h", span.Minutes(), "Time/m");
  return say(std::max(span.Minutes(), 1), "Time/m", 0, "");
}

std::string Countdown::Less(double seconds) {
  constexpr double kMinute = 60;
  return "−" + Rough(std::ceil(seconds / kMinute) * kMinute);
}

std::string Countdown::Hours(double seconds) {
  return T::Say("Time/{X} {Y}", engine::ToText(seconds / 3600, "0.#"), T::Say("Time/h"));
}

void Countdown::OnFrame() {
  const auto left = static_cast<std::int64_t>(std::ceil(Remaining() - 1e-6));
  if (left == shown_) return;
  shown_ = left;
  constexpr std::int64_t kHour = 3600;
  const std::int64_t told = minutes || left < kHour ? left : left - left % kHour;
  if (auto* text = Owner().Get<engine::Text>()) text->SetText(Format(static_cast<double>(told)));
}

}  // namespace Corvane
