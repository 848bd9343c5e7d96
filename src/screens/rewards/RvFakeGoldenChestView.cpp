#include "screens/rewards/RvFakeGoldenChestView.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "progression/ChestUnlocker.h"
#include "progression/RewardManager.h"
#include "screens/common/CurrencySpending.h"
#include "screens/common/ViewHint.h"
#include "services/persistence/time/TimeController.h"
#include "ui/framework/switches/Switcher.h"
#include "utility/runtime/Logger.h"
#include "utility/runtime/ObjectExtensions.h"

using Corvane::TimeController;
using Corvane::Idle::Universe;

DESCRIBE(RvFakeGoldenChestView) {
  using Self = RvFakeGoldenChestView;
  type.Field<&Self::checkBoxContainer>("checkBoxContainer");
  type.Field<&Self::checkBoxTemplate>("checkBoxTemplate");
  type.Field<&Self::currencySpending>("currencySpending");
  type.Property<&Self::CanClaim>("CanClaim");
  type.Property<&Self::IsRewardActive>("IsRewardActive");
  type.Property<&Self::IsServerTimeSynced>("IsServerTimeSynced");
  type.Property<&Self::ShouldShowCheckBoxes>("ShouldShowCheckBoxes");
  type.Property<&Self::OffersVideo>("OffersVideo");
  type.Property<&Self::OffersDiamonds>("OffersDiamonds");
  type.Property<&Self::RemainingTime>("RemainingTime");
  type.Method<&Self::Watch>("Watch");
  type.Method<&Self::OnRVCompleted>("OnRVCompleted");
  type.Method<&Self::Claim>("Claim");
}

const std::vector<std::string>& RvFakeGoldenChestView::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "progress"};
  return filters;
}

RVFakeGoldenChest* RvFakeGoldenChestView::Chest() const {
  const auto* world = Universe::CurrentWorld();
  if (!chest_ && world && world->RewardManager()) chest_ = world->RewardManager()->RvFakeGoldenChest();
  return chest_.Get();
}
bool RvFakeGoldenChestView::IsRewardActive() const { return Chest() && Chest()->IsRewardActive(); }
bool RvFakeGoldenChestView::CanClaim() const { return IsRewardActive() && Chest()->CompletedAllTasks(); }
bool RvFakeGoldenChestView::IsServerTimeSynced() const { return TimeController::Instance().Synced(); }
double RvFakeGoldenChestView::RemainingTime() const { return Chest() ? Chest()->RemainingTime() : 0; }

// ---- presses

void RvFakeGoldenChestView::Watch() {
  if (!IsServerTimeSynced()) {
    SayAt(*this, "General/Require network connection");
    return TimeController::Instance().OptionalSynchronize();
  }
  if (OffersVideo()) video_.Ask(this, Mediation::RewardType::Chest, [this] { OnRVCompleted(); });
}

void RvFakeGoldenChestView::OnRVCompleted() {
  if (!IsRewardActive() || CanClaim()) return;
  Chest()->OnTaskCompleted();
  TriggerChanged("default");
  RefreshCheckBoxes();
}

void RvFakeGoldenChestView::Claim() {
  if (CanClaim()) Chest()->Claim(/*dontSetTimer=*/false);
}

void RvFakeGoldenChestView::OnClaimed() {
  TriggerChanged("default");
  RefreshCheckBoxes();
  Resume();
}

// ---- life

void RvFakeGoldenChestView::OnEnable() {
  Connect();
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Set<&RvFakeGoldenChestView::OnWorldSwitched>(this);
}
void RvFakeGoldenChestView::OnDisable() {
  if (Universe* universe = Universe::Instance())
    universe->OnWorldSwitched.Remove<&RvFakeGoldenChestView::OnWorldSwitched>(this);
  Disconnect();
}
void RvFakeGoldenChestView::OnWorldSwitched() {
  Disconnect();
  Connect();
}

void RvFakeGoldenChestView::Connect() {
  chest_ = nullptr;
  RefreshCheckBoxes();
  TriggerChanged("default");
  Resume();
  if (!Chest()) return;
  Chest()->OnClaimed.Set<&RvFakeGoldenChestView::OnClaimed>(this);
  if (!currencySpending) currencySpending = Owner().GetInChildren<Corvane::CurrencySpending>(true);
  if (!currencySpending) return;
  const auto price = engine::Make<ChestUnlocker>(*Chest());
  price->OnSpendFailedAction.Add<&RvFakeGoldenChestView::OnSpendFailed>(this);
  currencySpending->Setup(price);
}
void RvFakeGoldenChestView::Disconnect() {
  if (chest_) chest_->OnClaimed.Remove<&RvFakeGoldenChestView::OnClaimed>(this);
  if (currencySpending) currencySpending->TearDown();
}

void RvFakeGoldenChestView::OnSpendFailed() { SayAt(*this, "Shop/Not enough diamond"); }

void RvFakeGoldenChestView::Resume() {
  constexpr float kSeconds = 0.5f;
  refresh_.Stop();
  if (RemainingTime() <= 0 || !Owner().IsActive()) return;
  Logger::Detail<RvFakeGoldenChestView>(this, "Resuming {0} for {1}", Owner().Name(), RemainingTime());
  const auto refresh = [this](float, float) {
    if (RemainingTime() <= 0) {
      refresh_.Stop();
      TriggerChanged("default");
    }
    TriggerChanged("progress");
  };
  refresh_ = ElbrinExtra::ObjectExtensions::QURNRepeatCall(*this, refresh, 0, kSeconds);
}

void RvFakeGoldenChestView::RefreshCheckBoxes() {
  const std::int32_t count = Chest() ? Chest()->UnlockCost() : 0;
  while (checkBoxTemplate && static_cast<std::int32_t>(checkBoxes_.size()) < count) {
    engine::SceneObject* box = engine::Instantiate(checkBoxTemplate->Owner(), checkBoxContainer.Get());
    checkBoxes_.emplace_back(box->Get<Corvane::Switcher>());
  }
  for (std::int32_t i = 0; i < static_cast<std::int32_t>(checkBoxes_.size()); ++i) {
    Corvane::Switcher& box = *checkBoxes_[static_cast<std::size_t>(i)];
    box.Owner().SetActive(i < count);
    box.Switch(i < count && Chest()->CompletedTaskCount > i);
  }
}
