#pragma once
#include "screens/orders/OrderListData.h"
#include "screens/orders/OrderView.h"

/// Shows orders of customers and of the workshop in one list, each in its own way.
class OrderListSpawner_Processing : public Corvane::LifeCycleView<OrderListData> {
  DESCRIBED(OrderListSpawner_Processing, Corvane::LifeCycleView<OrderListData>)

 public:
  engine::Ref<OrderView> prefab_ForSelling, prefab_ForConstruction;

  void Setup(const engine::Value& data) override;
};
