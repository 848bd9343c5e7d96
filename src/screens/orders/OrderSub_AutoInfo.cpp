#include "screens/orders/OrderSub_AutoInfo.h"

#include <algorithm>
#include <cmath>

#include "commerce/orders/OrderManager.h"
#include "commerce/orders/StorageSupervisor.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/Countdown.h"
#include "ui/framework/Keys.h"
#include "ui/framework/T.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/runtime/ObjectExtensions.h"

using Corvane::Keys;
using ElbrinExtra::ObjectExtensions::QURNRepeatCall;

DESCRIBE(OrderSub_AutoInfo) {
  using Self = OrderSub_AutoInfo;
  type.Property<&Self::Supervisor>("Supervisor");
  type.Property<&Self::SupervisorAvailable>("SupervisorAvailable");
  type.Property<&Self::SupervisorUnlocked>("SupervisorUnlocked");
  type.Property<&Self::AutoInfoVisible>("AutoInfoVisible");
  type.Property<&Self::CanAuto>("CanAuto");
  type.Property<&Self::HasAuto>("HasAuto");
  type.Property<&Self::AutoOff>("AutoOff");
  type.Property<&Self::AutoWaiting>("AutoWaiting");
  type.Property<&Self::AutoProcessing>("AutoProcessing");
  type.Property<&Self::AutoQueued>("AutoQueued");
  type.Property<&Self::AutoTimeLeft>("AutoTimeLeft");
  type.Property<&Self::ShowLevelRequired>("ShowLevelRequired");
  type.Property<&Self::AutoLevelRequired>("AutoLevelRequired");
  type.Property<&Self::AutoRequireText>("AutoRequireText");
  type.Property<&Self::TitleText>("TitleText");
  type.Property<&Self::StateText>("StateText");
  type.Method<&Self::OnOrdersChanged>("OnOrdersChanged");
  type.Method<&Self::OnSupervisorPressed>("OnSupervisorPressed");
}

// ---- the supervisor

StorageSupervisor* OrderSub_AutoInfo::Supervisor() const {
  return OrderManager() ? OrderManager()->SellingStorageSupervisor() : nullptr;
}
bool OrderSub_AutoInfo::SupervisorAvailable() const { return Supervisor() && Supervisor()->Available(); }
bool OrderSub_AutoInfo::SupervisorUnlocked() const { return Supervisor() && Supervisor()->Unlocked(); }
bool OrderSub_AutoInfo::ShowLevelRequired() const {
  return Supervisor() && !Supervisor()->HasAutoOrderAbility();
}
std::int32_t OrderSub_AutoInfo::AutoLevelRequired() const {
  return Supervisor() ? Supervisor()->AutoOrderRequireLevel() : 0;
}
std::string OrderSub_AutoInfo::AutoRequireText() const {
  return T::Say(Keys::Game_Lv__X, AutoLevelRequired());
}

// ---- his orders

bool OrderSub_AutoInfo::CanAuto() const { return OrderManager() && OrderManager()->CanAutoOrder(); }
bool OrderSub_AutoInfo::HasAuto() const { return OrderManager() && OrderManager()->HasAutoOrder(); }
bool OrderSub_AutoInfo::AutoProcessing() const {
  const Order* now = HasAuto() ? OrderManager()->ActiveProcessingOrder() : nullptr;
  return now && now->isAuto;
}
bool OrderSub_AutoInfo::AutoQueued() const {
  const Order* now = HasAuto() ? OrderManager()->ActiveProcessingOrder() : nullptr;
  return now && !now->isAuto;
}
float OrderSub_AutoInfo::AutoTimeLeft() const {
  return OrderManager() ? OrderManager()->CurrWaitTimeAuto : 0;
}

std::string OrderSub_AutoInfo::TitleText() const {
  return Supervisor() ? T::Say(Keys::Order_X_sells_what_is_left, Supervisor()->Nickname()) : "";
}
std::string OrderSub_AutoInfo::StateText() const {
  if (AutoProcessing()) return T::Say(Keys::General_On_the_way);
  if (AutoQueued()) return T::Say(Keys::Order_Waiting_for_another_order_to_be_completed);
  if (AutoWaiting()) {
    if (!OrderManager()->HasGoodsForAutoOrder()) return T::Say(Keys::Order_Waits_for_more_wood);
    const double seconds = std::ceil(std::max(AutoTimeLeft(), 0.0f));
    return T::Say(Keys::Order_The_next_one_in_X, Corvane::Countdown::Format(seconds));
  }
  return ShowLevelRequired() ? T::Say(Keys::Order_Require_Lv_x, AutoLevelRequired())
                             : T::Say(Keys::General_Off);
}

// ---- life

void OrderSub_AutoInfo::OnEnable() {
  TriggerChanged(-1);
  QURNRepeatCall(
      *this, [this](float, float) { TriggerChanged("interval"); }, 0, 1);
  if (Supervisor()) Supervisor()->OnChanged.Set<&OrderSub_AutoInfo::OnSupervisorChanged>(this);
  onNeedResize(true);
}
void OrderSub_AutoInfo::OnDisable() {
  if (Supervisor()) Supervisor()->OnChanged.Remove<&OrderSub_AutoInfo::OnSupervisorChanged>(this);
}
void OrderSub_AutoInfo::OnSupervisorChanged(Corvane::Idle::Upgradable& /*supervisor*/) {
  TriggerChanged(-1);
  onNeedResize(false);
}

void OrderSub_AutoInfo::OnSupervisorPressed() {
  auto* popups = Corvane::PopupController::Instance();
  if (popups && SupervisorAvailable()) popups->ShowSupervisorPopup(Supervisor(), false, true);
}
