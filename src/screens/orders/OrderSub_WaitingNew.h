#pragma once
#include <string>

#include "screens/orders/AOrderSection.h"
#include "screens/orders/NewCustomers.h"

/// When new customers come, while there are none, and how to have them at once.
class OrderSub_WaitingNew : public AOrderSection {
  DESCRIBED(OrderSub_WaitingNew, AOrderSection)

 public:
  engine::Ref<SimpleTooltipCaller> noDiamondTooltip;

  float TimeTillNewOrders() const;  // seconds
  /// When somebody comes, or what he waits for.
  std::string WaitText() const;
  std::int32_t NewOrderDiamonds() const { return NewCustomers::Price(OrderManager()); }
  bool ShowRVNewOrdersButton() const;
  // Without advertisements they can be called for nothing, but not as often as one likes.
  bool ShowRVNewOrdersWaitButton() const;
  float RVNewOrdersWaitButtonTime() const;
  std::string NextFreeText() const;  // when

  /// Somebody would come: there is something to sell.
  bool CanCome() const;
  // Nobody pays for what comes for nothing.
  bool OffersFree() const { return TimeTillNewOrders() <= NewCustomers::kFreeSeconds; }
  bool OffersVideo() const;
  bool OffersDiamonds() const;
  bool CanPayDiamonds() const;

  void OnRVOrdersPressed();
  void OnDiamondOrdersPressed();
  void OnInstantOrdersPressed();
  void OnOrdersChanged() { TriggerChanged("interval"); }

  bool IsNeeded() const override;

  void OnEnable() override;
  void OnDestroy() override { newCustomers_.LetGo(); }

 private:
  NewCustomers newCustomers_{*this};
};
