#pragma once
#include <string>

#include "screens/common/Refusal.h"
#include "screens/orders/AOrderSection.h"
#include "screens/orders/NewCustomers.h"

/// When new customers come, while there are none, and how to have them at once.
class OrderSub_WaitingNew : public AOrderSection, public IPriced {
  DESCRIBED(OrderSub_WaitingNew, AOrderSection)

 public:
  engine::Ref<SimpleTooltipCaller> noDiamondTooltip;

  float TimeTillNewOrders() const;  // seconds
  /// When somebody comes, or what he waits for.
  std::string WaitText() const;
  std::int32_t NewOrderDiamonds() const { return NewCustomers::Price(OrderManager()); }
  bool CanPayDiamonds() const;
  std::string WhyNot() const override;
  bool ShowRVNewOrdersButton() const;
  // Without advertisements they can be called for nothing, but not as often as one likes.
  bool ShowRVNewOrdersWaitButton() const;
  float RVNewOrdersWaitButtonTime() const;

  /// Somebody would come: there is something to sell.
  bool CanCome() const;
  // One button at a time.
  bool OffersFree() const { return CanCome() && TimeTillNewOrders() <= NewCustomers::kFreeSeconds; }
  bool OffersVideo() const;
  bool OffersDiamonds() const;  // while there is no video

  void OnRVOrdersPressed();
  void OnDiamondOrdersPressed();
  void OnInstantOrdersPressed();
  void OnOrdersChanged();

  bool IsNeeded() const override;

  void OnEnable() override;
  void OnDestroy() override { newCustomers_.LetGo(); }

 private:
  /// It opens above other buttons, and pushes them down: a finger may have meant one of them.
  bool HasJustCome() const;

  NewCustomers newCustomers_{*this};
  bool wasNeeded_ = false;
  double neededSince_ = 0;
};
