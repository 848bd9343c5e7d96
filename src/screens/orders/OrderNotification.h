#pragma once
#include <memory>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "screens/common/AUINotification.h"

class Order;
class OrderManager;

/// The badge of the orders: whether they need the player, and how far the one is that he has accepted.
class OrderNotification : public AUINotification {
  DESCRIBED(OrderNotification, AUINotification)

 public:
  engine::WiredEvent<> onNeedAttentionEvent, onNeedNoAttentionEvent;

  OrderManager* OrderMng() const;
  bool HasOrders() const { return OrdersCount() > 0; }
  bool HasCustomerOrders() const;
  bool HasNonAutoOrders() const { return NotificationCount() > 0; }
  std::int32_t OrdersCount() const;
  std::int32_t NotificationCount() const;  // those that nobody accepts for the player
  /// Those that wait for him now: for an answer, or to be claimed.
  std::int32_t WaitingCount() const;

  Order* TargetOrder() const;  // that he has accepted, or null
  bool HasTargetOrder() const { return TargetOrder(); }
  float TargetFulfillRatio() const;
  bool TargetFulfilled() const;
  bool HasPendingOrders() const { return !HasTargetOrder() && HasNonAutoOrders(); }

  bool ShowCountdown() const;
  float WaitTime() const;  // seconds until customers come

  void RefreshAttention();

  /// "default", "dynamic", "interval"
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;

 protected:
  void OnWorldSet() override { RefreshAttention(); }
  void ResetListeners(bool remove, bool add) override;

 private:
  void OnListChanged(const std::vector<std::shared_ptr<Order>>& /*orders*/) { RefreshAttention(); }
  void OnOrderChanged(Order& /*order*/) { RefreshAttention(); }
  void OnDelivery(Order& /*order*/, std::int32_t /*packages*/) { RebindDynamic(); }
};
