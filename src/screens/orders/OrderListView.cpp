#include "screens/orders/OrderListView.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/interface/LayoutRefresher.h"
#include "utility/runtime/DelayedActions.h"

using ElbrinExtra::LayoutRefresher;

DESCRIBE(OrderListData) { type.Property<&OrderListData::Self>("Self"); }
DESCRIBE(OrderListView) { type.Property<&OrderListView::IsNeeded>("ShouldShow"); }

void OrderListView::QuickSetup(const std::vector<std::shared_ptr<Order>>& orders) {
  TearDown();
  Setup(engine::Make<OrderListData>(orders));
  ShouldShow = !orders.empty();
  TriggerChanged(FlagAll);
  OnSetupOrder();
  if (!ShouldShow) return;
  LayoutRefresher::StaticRefresh(Owner());
  if (!Owner().IsActive()) return;
  Extensions::WaitForNextFrame(*this, [this] { LayoutRefresher::StaticRefresh(Owner()); });
}
