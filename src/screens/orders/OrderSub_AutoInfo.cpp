#include "screens/orders/OrderSub_AutoInfo.h"

#include "commerce/orders/OrderManager.h"
#include "commerce/orders/StorageSupervisor.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/T.h"
#include "ui/framework/popups/PopupController.h"
#include "utility/runtime/ObjectExtensions.h"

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
std::string OrderSub_AutoInfo::AutoRequireText() const { return T::Say("Game/Lv. X", AutoLevelRequired()); }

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
  return Supervisor() ? T::Say("Order/{X} sells by himself", Supervisor()->Nickname()) : "";
}
std::string OrderSub_AutoInfo::StateText() const {
  if (AutoProcessing()) return T::Say("Order/Delivering");
  if (AutoQueued()) return T::Say("Order/Waiting for another order to be completed");
  if (AutoWaiting()) return NextOneText(AutoTimeLeft());
  return ShowLevelRequired() ? T::Say("Order/Require Lv.{x}", AutoLevelRequired()) : T::Say("General/Off");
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

void OrderSub_AutoInfo::OnOrdersChanged() {
  TriggerChanged(-1);
  onNeedResize(false);
}

void OrderSub_AutoInfo::OnSupervisorPressed() {
  auto* popups = Corvane::PopupController::Instance();
  if (popups && SupervisorAvailable()) popups->ShowSupervisorPopup(Supervisor(), false, true);
}
