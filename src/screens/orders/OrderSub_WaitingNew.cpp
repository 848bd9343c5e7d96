#include "screens/orders/OrderSub_WaitingNew.h"

#include <cmath>

#include "app/world/World.h"
#include "app/world/WorldMisc.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/Countdown.h"
#include "ui/framework/SimpleTooltipCaller.h"
#include "ui/framework/T.h"
#include "utility/runtime/ObjectExtensions.h"

using ElbrinExtra::ObjectExtensions::QURNRepeatCall;

DESCRIBE(OrderSub_WaitingNew) {
  using Self = OrderSub_WaitingNew;
  type.Field<&Self::noDiamondTooltip>("noDiamondTooltip");
  type.Property<&Self::TimeTillNewOrders>("TimeTillNewOrders");
  type.Property<&Self::WaitText>("WaitText");
  type.Property<&Self::NewOrderDiamonds>("NewOrderDiamonds");
  type.Property<&Self::ShowRVNewOrdersButton>("ShowRVNewOrdersButton");
  type.Property<&Self::ShowRVNewOrdersWaitButton>("ShowRVNewOrdersWaitButton");
  type.Property<&Self::RVNewOrdersWaitButtonTime>("RVNewOrdersWaitButtonTime");
  type.Property<&Self::NextFreeText>("NextFreeText");
  type.Property<&Self::CanCome>("CanCome");
  type.Property<&Self::OffersFree>("OffersFree");
  type.Property<&Self::OffersDiamonds>("OffersDiamonds");
  type.Property<&Self::CanPayDiamonds>("CanPayDiamonds");
  type.Property<&Self::OffersVideo>("OffersVideo");
  type.Method<&Self::OnRVOrdersPressed>("OnRVOrdersPressed");
  type.Method<&Self::OnDiamondOrdersPressed>("OnDiamondOrdersPressed");
  type.Method<&Self::OnInstantOrdersPressed>("OnInstantOrdersPressed");
  type.Method<&Self::OnOrdersChanged>("OnOrdersChanged");
}

void OrderSub_WaitingNew::OnEnable() {
  QURNRepeatCall(
      *this, [this](float, float) { TriggerChanged("interval"); }, 0, 1);
}

bool OrderSub_WaitingNew::IsNeeded() const { return OrderManager() && !OrderManager()->HasCustomerOrder(); }

// ---- the times

float OrderSub_WaitingNew::TimeTillNewOrders() const {
  return OrderManager() ? OrderManager()->CurrWaitTime : 0;
}
std::string OrderSub_WaitingNew::WaitText() const {
  return CanCome() ? T::Say("Order/New orders available in X",
                            Corvane::Countdown::Format(std::ceil(TimeTillNewOrders())))
                   : T::Say("Order/Make more products for customers");
}
float OrderSub_WaitingNew::RVNewOrdersWaitButtonTime() const {
  return World() && World()->Misc() ? World()->Misc()->Cooldown_NewOrderSkip.AsFloat() : 0;
}
std::string OrderSub_WaitingNew::NextFreeText() const {
  return Corvane::Countdown::Format(std::ceil(RVNewOrdersWaitButtonTime()));
}

// ---- what there is to press

bool OrderSub_WaitingNew::CanCome() const { return OrderManager() && OrderManager()->CanRenewOrders(); }

bool OrderSub_WaitingNew::ShowRVNewOrdersButton() const {
  return World() && World()->AdFree() ? RVNewOrdersWaitButtonTime() <= 0
                                      : TimeTillNewOrders() > NewCustomers::kFreeSeconds;
}
bool OrderSub_WaitingNew::ShowRVNewOrdersWaitButton() const {
  return World() && World()->AdFree() && !ShowRVNewOrdersButton();
}
bool OrderSub_WaitingNew::OffersVideo() const {
  return IsNeeded() && !OffersFree() && ShowRVNewOrdersButton();
}
bool OrderSub_WaitingNew::OffersDiamonds() const { return IsNeeded() && !OffersFree(); }
bool OrderSub_WaitingNew::CanPayDiamonds() const {
  return World() && World()->Diamond() >= NewOrderDiamonds();
}

void OrderSub_WaitingNew::OnRVOrdersPressed() {
  WorldMisc* misc = World()->Misc();
  newCustomers_.WatchVideo(*OrderManager(), [misc] {
    if (!misc) return;
    misc->LastTime_NewOrderSkip = WorldMisc::CurrentTime();
    misc->Cooldown_NewOrderSkip = misc->OrderSkipInterval_AdFree();
  });
}
void OrderSub_WaitingNew::OnDiamondOrdersPressed() {
  NewCustomers::BuyWithDiamonds(*OrderManager(), noDiamondTooltip.Get());
}
void OrderSub_WaitingNew::OnInstantOrdersPressed() { NewCustomers::CallForFree(*OrderManager()); }
