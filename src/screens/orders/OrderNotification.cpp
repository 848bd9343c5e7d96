#include "screens/orders/OrderNotification.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "commerce/orders/OrderManager.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

using ElbrinExtra::ObjectExtensions::QURNRepeatCall;

DESCRIBE(OrderNotification) {
  using Self = OrderNotification;
  type.Field<&Self::onNeedAttentionEvent>("onNeedAttentionEvent");
  type.Field<&Self::onNeedNoAttentionEvent>("onNeedNoAttentionEvent");
  type.Property<&Self::OrderMng>("OrderMng");
  type.Property<&Self::HasOrders>("HasOrders");
  type.Property<&Self::HasCustomerOrders>("HasCustomerOrders");
  type.Property<&Self::HasNonAutoOrders>("HasNonAutoOrders");
  type.Property<&Self::OrdersCount>("OrdersCount");
  type.Property<&Self::NotificationCount>("NotificationCount");
  type.Property<&Self::WaitingCount>("WaitingCount");
  type.Property<&Self::TargetOrder>("TargetOrder");
  type.Property<&Self::HasTargetOrder>("HasTargetOrder");
  type.Property<&Self::TargetFulfillRatio>("TargetFulfillRatio");
  type.Property<&Self::TargetFulfilled>("TargetFulfilled");
  type.Property<&Self::HasPendingOrders>("HasPendingOrders");
  type.Property<&Self::ShowCountdown>("ShowCountdown");
  type.Property<&Self::WaitTime>("WaitTime");
}

const std::vector<std::string>& OrderNotification::BindingFilters() const {
  static const std::vector<std::string> filters{"default", "dynamic", "interval"};
  return filters;
}

namespace {

template <class F> std::int32_t Count(const OrderManager* book, F fits) {
  if (!book) return 0;
  const auto& orders = book->Orders();
  return static_cast<std::int32_t>(
      std::count_if(orders.begin(), orders.end(), [&fits](const auto& one) { return fits(*one); }));
}

}  // namespace

OrderManager* OrderNotification::OrderMng() const { return World() ? World()->OrderManager() : nullptr; }
bool OrderNotification::HasCustomerOrders() const { return OrderMng() && OrderMng()->HasCustomerOrder(); }
std::int32_t OrderNotification::OrdersCount() const {
  return Count(OrderMng(), [](const Order&) { return true; });
}
std::int32_t OrderNotification::NotificationCount() const {
  return Count(OrderMng(), [](const Order& one) { return !one.isAuto; });
}
std::int32_t OrderNotification::WaitingCount() const {
  return Count(OrderMng(), [](const Order& one) {
    return !one.isAuto && (one.isAccepted ? one.IsFulfilled() : !one.isRejected);
  });
}

Order* OrderNotification::TargetOrder() const {
  if (!OrderMng()) return nullptr;
  for (const auto& one : OrderMng()->Orders()) {
    if (one->isAccepted && !one->isAuto) return one.get();
  }
  return nullptr;
}
float OrderNotification::TargetFulfillRatio() const {
  return TargetOrder() ? TargetOrder()->FulfilledRatio() : 0;
}
bool OrderNotification::TargetFulfilled() const { return TargetOrder() && TargetOrder()->IsFulfilled(); }

bool OrderNotification::ShowCountdown() const {
  return World() && !HasCustomerOrders() && WorldExtensions::HasSellable(*World());
}
float OrderNotification::WaitTime() const { return OrderMng() ? OrderMng()->CurrWaitTime : 0; }

void OrderNotification::RefreshAttention() {
  const bool isNeeded = Count(
      OrderMng(), [](const Order& one) { return !one.isAuto && (!one.isAccepted || one.IsFulfilled()); });
  isNeeded ? onNeedAttentionEvent() : onNeedNoAttentionEvent();
  RebindAll();
}

// ---- life

void OrderNotification::OnEnable() {
  constexpr float kSeconds = 0.5f;
  AUINotification::OnEnable();
  const auto refresh = [this](float, float) {
    if (OrderMng()) TriggerChanged("interval");
  };
  QURNRepeatCall(*this, refresh, 0, kSeconds);
}

void OrderNotification::ResetListeners(bool remove, bool add) {
  using Self = OrderNotification;
  AUINotification::ResetListeners(remove, add);
  OrderManager* book = OrderMng();
  if (!book) return;
  Connect<&Self::OnListChanged>(book->OnOrderListChanged, this, remove, add);
  Connect<&Self::OnOrderChanged>(book->OnOrderAccepted, this, remove, add);
  Connect<&Self::OnOrderChanged>(book->OnOrderFulfilled, this, remove, add);
  Connect<&Self::OnOrderChanged>(book->OnOrderClaimed, this, remove, add);
  Connect<&Self::OnDelivery>(book->OnOrderFulfilling, this, remove, add);
}
