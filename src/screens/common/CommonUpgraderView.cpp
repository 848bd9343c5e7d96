#include "screens/common/CommonUpgraderView.h"

#include <algorithm>
#include <utility>

#include "app/world/WoodFlow.h"
#include "commerce/orders/BetterOrders.h"
#include "engine/text/Format.h"
#include "engine/time/FrameTime.h"
#include "model/idle/AUpgradedManager.h"
#include "ui/framework/T.h"

namespace Corvane {

DESCRIBE(CommonUpgraderView) {
  type.Field<&CommonUpgraderView::OnUpgradeEvent>("OnUpgradeEvent");
  type.Field<&CommonUpgraderView::shownFrom>("shownFrom");
  type.Field<&CommonUpgraderView::shownPer>("shownPer");
  type.Field<&CommonUpgraderView::perFirstLevel>("perFirstLevel");
  type.Property<&CommonUpgraderView::LevelText>("LevelText");
  type.Property<&CommonUpgraderView::NowText>("NowText");
  type.Property<&CommonUpgraderView::NextText>("NextText");
  type.Property<&CommonUpgraderView::GoalText>("GoalText");
  type.Property<&CommonUpgraderView::IsFull>("IsFull");
  type.Property<&CommonUpgraderView::IsAwaited>("IsAwaited");
  type.Property<&CommonUpgraderView::IsBest>("IsBest");
  type.Property<&CommonUpgraderView::Worth, &CommonUpgraderView::SetWorth>("Worth");
  type.Method<&CommonUpgraderView::UpgradeOnce>("UpgradeOnce");
  type.Method<&CommonUpgraderView::UpgradeOn>("UpgradeOn");
  type.Method<&CommonUpgraderView::TriggerChangeAll>("TriggerChangeAll");
}

std::string CommonUpgraderView::LevelText() const {
  return Data() ? T::Say("Game/Level {X}", Data()->CurrentLevel()) : std::string();
}

SecuredDouble CommonUpgraderView::Shown(SecuredDouble value) const {
  return shownFrom + shownPer * (perFirstLevel ? value / Data()->GetValue(1) : value);
}

std::string CommonUpgraderView::NowText() const {
  return Data() ? Data()->ValueText(worth_ > 0 ? worth_ : Shown(Data()->FinalValue())) : std::string();
}

std::string CommonUpgraderView::NextText() const {
  if (!Data()) return {};
  const SecuredDouble next = Data()->NextFinalValue();
  return Data()->ValueText(worth_ > 0 ? worth_ * next / Data()->FinalValue() : Shown(next));
}

bool CommonUpgraderView::HasNoMore(const Idle::Upgradable& one) {
  const SecuredDouble now = one.FinalValue();
  return one.MaxUpgraded() || (now > 0 && now == one.NextFinalValue());
}

bool CommonUpgraderView::IsAwaited() const { return !IsFull() && WoodFlow::IsAwaited(*Data()); }
bool CommonUpgraderView::IsBest() const {
  if (!Data() || !World()) return false;
  const bool takesStars = Data()->currency == Idle::Currency::BizPoint;
  return takesStars ? BetterOrders::FindBest(*World()) == Data() : WoodFlow::IsBest(*Data());
}
bool CommonUpgraderView::HasBest(const Idle::AUpgradedManager& seller) {
  return std::ranges::any_of(seller.Upgradables(),
                             [](const Idle::Upgradable* one) { return WoodFlow::IsBest(*one); });
}

std::string CommonUpgraderView::GoalText() const {
  if (!Data()) return {};
  if (!HasMicroBoost()) return T::Say("Game/Up to {X}", Data()->maxLevel);
  if (MicroBoostValue() >= 1) return T::Say("Game/{X} times at {Y}", MicroBoostValue(), MicroBoostLevel());
  return T::Say("Game/{X} percent less at {Y}", engine::ToText(100 * (1 - MicroBoostValue()), "0"),
                MicroBoostLevel());
}

void CommonUpgraderView::SetWorth(SecuredDouble worth) {
  worth_ = worth;
  TriggerChanged(FlagUpgrade);
}

void CommonUpgraderView::Listen(bool listen) {
  UpgraderViewBase::Listen(listen);
  if (Data()) Follow<&CommonUpgraderView::OnLevelBought>(Data()->OnUpgraded, this, listen);
}

bool CommonUpgraderView::IsHeld() const {
  constexpr double kPause = 0.35;  // seconds; a new hold takes longer to begin
  return engine::Time().now - lastHold_ <= kPause;
}

void CommonUpgraderView::UpgradeOnce() {
  if (!IsHeld()) Upgrade();
}

void CommonUpgraderView::UpgradeOn() {
  constexpr double kNear = 10, kTrifle = 0.02;  // of the first price, and of what he has
  constexpr int kSlowness = 16;                 // 25 levels take a second, 100 not two
  if (!CanUpgrade()) return;
  if (!IsHeld()) {
    firstPrice_ = Data()->Price();
    firstBalance_ = Balance();
    isHoldOver_ = false;
    holds_ = 0;
  }
  lastHold_ = engine::Time().now;
  const std::int32_t milestone = MicroBoostLastLevel();
  int left = 1 + holds_ * holds_ / kSlowness;
  for (++holds_; left > 0 && !isHoldOver_ && CanUpgrade(); --left) {
    Upgrade();
    const SecuredDouble next = Data()->Price();
    isHoldOver_ = MicroBoostLastLevel() != milestone || Balance() - next < firstBalance_ / 2 ||
                  next > SecuredDouble::Max(firstPrice_ * kNear, Balance() * kTrifle);
  }
}

void CommonUpgraderView::OnLevelBought(Idle::Upgradable& /*upgradable*/) {
  const double now = engine::Time().now;
  if (std::exchange(lastBought_, now) != now) OnUpgradeEvent();
}

}  // namespace Corvane
