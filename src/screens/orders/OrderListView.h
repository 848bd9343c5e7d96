#pragma once
#include "screens/orders/AOrderSection.h"
#include "screens/orders/OrderListData.h"

/// A list of orders in the orders popup.
class OrderListView : public Corvane::LifeCycleView<OrderListData>, public IOrderSection {
  DESCRIBED(OrderListView, Corvane::LifeCycleView<OrderListData>, IOrderSection)

 public:
  bool ShouldShow = false;  // it has any
  engine::Callback<> OnSetupOrder;

  void QuickSetup(const std::vector<std::shared_ptr<Order>>& orders);
  bool IsNeeded() const override { return ShouldShow; }
};
