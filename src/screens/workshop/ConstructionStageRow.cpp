#include "screens/workshop/ConstructionStageRow.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "ui/framework/Countdown.h"
#include "ui/framework/T.h"
#include "workshop/ConstructionSiteStage.h"

DESCRIBE(ConstructionStageRow) {
  using Self = ConstructionStageRow;
  type.Property<&Self::IsOpen>("IsOpen");
  type.Property<&Self::IsLocked>("IsLocked");
  type.Property<&Self::StateText>("StateText");
  type.Property<&Self::ShowBar>("ShowBar");
  type.Property<&Self::BarText>("BarText");
  type.Property<&Self::BarFill>("BarFill");
  type.Property<&Self::OffersBoards>("OffersBoards");
  type.Property<&Self::OffersBuild>("OffersBuild");
  type.Property<&Self::OffersFinish>("OffersFinish");
  type.Property<&Self::SkipText>("SkipText");
  type.Property<&Self::SkipWaitText>("SkipWaitText");
  type.Method<&Self::Finish>("Finish");
}

std::string ConstructionStageRow::StateText() const {
  if (IsCompleted()) return T::Say("Workshop/Built");
  if (OffersFinish()) return T::Say("Workshop/It is finished");
  if (!IsAvailable()) return T::Say("Workshop/Require X", RequiredFactoryIndex());
  return T::Say("Workshop/Comes later");
}

std::string ConstructionStageRow::BarText() const {
  if (!Stage()) return {};
  if (IsBuilding())
    return Corvane::Countdown::Format(std::ceil(static_cast<double>(Stage()->RemainingTime())));
  return engine::Format("{0} / {1} {2}", CurrentTimbrexs(), RequiredTimbrexs(), Unit());
}
std::string ConstructionStageRow::SkipText() const {
  if (!Stage()) return {};
  const auto left = static_cast<double>(Stage()->RemainingTime());
  return Corvane::Countdown::Less(std::min(left, ConstructionSiteStage::VideoSkip));
}
std::string ConstructionStageRow::SkipWaitText() const {
  return Corvane::Countdown::Format(std::ceil(SkipWaitTime()));
}
float ConstructionStageRow::BarFill() const {
  if (!Stage()) return 0;
  return IsBuilding() ? Stage()->Progress() : TimbrexProgress();
}

bool ConstructionStageRow::OffersFinish() const {
  return Stage() && Stage()->IsBuildDone && !Stage()->IsCompleted;
}
void ConstructionStageRow::Finish() {
  if (OffersFinish()) Stage()->ForceComplete();
}
