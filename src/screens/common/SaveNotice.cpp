#include "screens/common/SaveNotice.h"

#include <algorithm>

#include "engine/canvas/Text.h"
#include "engine/platform/SaveFolder.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "engine/time/Clock.h"
#include "ui/framework/T.h"

DESCRIBE(SaveNotice) {
  type.Field<&SaveNotice::card>("card");
  type.Field<&SaveNotice::text>("text");
  type.Method<&SaveNotice::Close>("Close");
}

namespace {

/// "3 hours"
std::string Length(double seconds) {
  const auto count = [seconds](double unit, const char* one, const char* many) {
    const int whole = std::max(1, static_cast<int>(seconds / unit));
    return T::Say("Time/{X} {Y}", whole, T::Say(whole == 1 ? one : many));
  };
  if (seconds < 3600) return count(60, "Time/min", "Time/mins");
  if (seconds < 86400) return count(3600, "Time/hour", "Time/hours");
  return count(86400, "Time/day", "Time/days");
}

}  // namespace

std::string SaveNotice::WhatWasLost() {
  const auto& loss = engine::SaveFolder::Current().WhatWasLost();
  if (!loss || isRead_) return {};
  if (!loss->backTo) return T::Say("Save/Partly lost");
  if (!lostSeconds_) lostSeconds_ = (engine::Clock::Current().UtcNow() - *loss->backTo).TotalSeconds();
  return T::Say("Save/Back to earlier", Length(*lostSeconds_));
}

/// While saving fails, the card tells of that alone.
void SaveNotice::Close() { isRead_ |= engine::SaveFolder::Current().Failure().empty(); }

void SaveNotice::OnFrame() {
  const std::string& failure = engine::SaveFolder::Current().Failure();
  const std::string lost = WhatWasLost();
  card->SetActive(!failure.empty() || !lost.empty());
  if (card->ActiveSelf()) text->SetText(failure.empty() ? lost : T::Say("Save/Cannot save", failure));
}
