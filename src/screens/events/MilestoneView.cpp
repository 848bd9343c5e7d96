#include "screens/events/MilestoneView.h"

#include <algorithm>
#include <cmath>

#include "app/world/GameConfig.h"
#include "app/world/World.h"
#include "commerce/orders/LegendarySupervisor.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "screens/events/EventRewardResult.h"
#include "ui/framework/T.h"
#include "utility/presentation/MonoAnimRunner.h"

using ElbrinExtra::MonoAnim::AMonoAnim;
using ElbrinExtra::MonoAnim::MonoAnimRunner;

DESCRIBE(MilestoneViewData) {
  using Self = MilestoneViewData;
  type.Field<&Self::Collected>("Collected").Runtime();
  type.Property<&Self::Number>("Number");
  type.Property<&Self::IsLastMile>("IsLastMile");
  type.Property<&Self::IsSpecial>("IsSpecial");
  type.Property<&Self::HasInfo>("HasInfo");
  type.Property<&Self::ShouldTurnGrey>("ShouldTurnGrey");
  type.Property<&Self::GenericAmount>("GenericAmount");
  type.Property<&Self::ShowGenericAmount>("ShowGenericAmount");
}
DESCRIBE(MilestoneView) {
  using Self = MilestoneView;
  type.Property<&Self::CashRequire>("CashRequire");
  type.Property<&Self::Picture>("Picture");
  type.Property<&Self::PrizeName>("PrizeName");
  type.Property<&Self::HasCopies>("HasCopies");
  type.Property<&Self::PrizeText>("PrizeText");
  type.Property<&Self::ProgressText>("ProgressText");
  type.Property<&Self::Progress>("Progress");
  type.Property<&Self::Look>("Look");
  type.Method<&Self::OnClicked>("OnClicked");
}
DESCRIBE(MilestoneListViewData) {
  type.Property<&MilestoneListViewData::ViewListDataReference>("ViewListDataReference");
}
DESCRIBE(MilestoneListView) {
  type.Method<&MilestoneListView::ResetForWorld>("ResetForWorld");
  type.Method<&MilestoneListView::ResetForEvent>("ResetForEvent");
}

// ---- a rung

MilestoneViewData::MilestoneViewData(WorldGameEvent* event, std::int32_t index) : Event(event), Index(index) {
  VisualReached = IsMileReached();
}

const MilestoneConfig* MilestoneViewData::MileAt(std::int32_t index) const {
  if (index < 0 || index >= MilestonesCount()) return nullptr;
  const auto& ladder = CustomMilestones ? *CustomMilestones : Event->MilestoneConfigs();
  return &ladder[static_cast<std::size_t>(index)];
}

std::int32_t MilestoneViewData::MilestonesCount() const {
  if (CustomMilestones) return static_cast<std::int32_t>(CustomMilestones->size());
  return Event ? Event->MilestoneCount() : 0;
}
std::int32_t MilestoneViewData::ReachedCount() const {
  if (CustomMilestones) return CustomReachedCount;
  return Event ? Event->CurrMileIndex() : 0;
}

bool MilestoneViewData::IsCurrencyReward() const {
  using enum ::RewardType;
  const auto type = RewardType();
  return type == Cash || type == Diamond || type == BizPoint || type == Reputation;
}

LegendarySupervisor* MilestoneViewData::LegendarySupervisor() const {
  return Mile() ? Mile()->legendarySup.Get() : nullptr;
}

// ---- its view

namespace {

/// To what is shown of it: whoever lacks a little has not reached it.
SecuredDouble RoundedDown(SecuredDouble cash) {
  const double unit = std::pow(10.0, SecuredDouble::FindUnit(double{cash}).exponent);
  return std::floor(double{cash} / unit * 10) / 10 * unit;
}

}  // namespace

engine::Sprite* MilestoneView::Picture() const {
  const auto* info = Data() ? GameConfig::Instance().GetRewardInfo(Data()->RewardType()) : nullptr;
  return info ? info->Icon() : nullptr;
}

std::string MilestoneView::PrizeName() const {
  if (!Data() || !Data()->Mile()) return {};
  if (Data()->IsCurrencyReward()) return engine::Format("{0:0.#}", Data()->GenericAmount());
  return Data()->LegendarySupervisor() ? Data()->LegendarySupervisor()->Nickname()
                                       : EventRewardResultEntryData::NameOf(Data()->RewardType());
}
bool MilestoneView::HasCopies() const {
  return Data() && Data()->Mile() && !Data()->IsCurrencyReward() && Data()->ShowGenericAmount();
}
std::string MilestoneView::PrizeText() const {
  return HasCopies() ? engine::Format("{0} ×{1:0.#}", PrizeName(), Data()->GenericAmount()) : PrizeName();
}

std::string MilestoneView::ProgressText() const {
  if (!Data() || !Data()->Event) return {};
  if (Data()->IsAllMileReached()) return T::Say("Event/All reached");
  const SecuredDouble cash = Data()->Event->CashAcquired(), most = CashRequire();
  return engine::Format("{0:0.#} / {1:0.#}", Data()->VisualReached ? most : RoundedDown(cash), most);
}

float MilestoneView::Progress() const {
  if (!Data() || !Data()->Event) return 0;
  return Look() == 0 ? 1 : Look() == 1 ? Data()->Event->CurrMileProgress() : 0;
}

std::int32_t MilestoneView::Look() const {
  if (!Data() || !Data()->ShowReached) return 2;
  if (Data()->VisualReached) return 0;
  return Data()->Index == Data()->ReachedCount() && !Data()->ShouldTurnGrey() ? 1 : 2;
}

void MilestoneView::Resetup(const std::shared_ptr<MilestoneViewData>& data) {
  TearDown();
  if (data) Setup(data);
}

void MilestoneView::Listen(bool listen) {
  if (!Data() || !Data()->Event) return;
  Follow<&MilestoneView::OnMilestoneChanged>(Data()->Event->OnMilestoneChanged, this, listen);
  Follow<&MilestoneView::OnProgressChanged>(Data()->Event->OnProgressChanged, this, listen);
}

void MilestoneView::OnMilestoneChanged() {
  const bool isReached = Data()->IsMileReached();
  if (std::exchange(Data()->VisualReached, isReached) == isReached) return;
  Refresh();
  AnimateMileReached();
}

void MilestoneView::AnimateMileReached() {
  MonoAnimRunner::Iterate(Owner(), "mile_reach", true, [](AMonoAnim& one) { one.Run(); });
}

// ---- the ladder

MilestoneListViewData::MilestoneListViewData(WorldGameEvent& event) : Event(&event) {
  for (std::int32_t i = 0; i < event.MilestoneCount(); ++i) {
    ViewDatas.push_back(engine::Make<MilestoneViewData>(&event, i));
  }
}

void MilestoneListView::ResetForWorld(Corvane::Idle::World* world) {
  ResetForEvent(world ? world->GameEvent() : nullptr);
}

void MilestoneListView::ResetForEvent(WorldGameEvent* event) {
  TearDown();
  if (event) Setup(engine::Make<MilestoneListViewData>(*event));
}
