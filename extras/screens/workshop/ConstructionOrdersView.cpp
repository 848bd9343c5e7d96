#include "screens/workshop/ConstructionOrdersView.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "workshop/ConstructionManager.h"

using Order = ConstructionOrder;

DESCRIBE(ConstructionOrdersView) {
  using Self = ConstructionOrdersView;
  type.Property<&Self::SubView_AllOrders>("SubView_AllOrders");
  type.Property<&Self::SubView_PendingOrders>("SubView_PendingOrders");
  type.Property<&Self::SubView_AcceptedOrders>("SubView_AcceptedOrders");
  type.Property<&Self::SubView_ActiveOrders>("SubView_ActiveOrders");
  type.Property<&Self::SubView_ProcessingOrders>("SubView_ProcessingOrders");
  type.Property<&Self::SubView_QueuedOrders>("SubView_QueuedOrders");
  type.Property<&Self::SubView_CompletedOrders>("SubView_CompletedOrders");
  type.Property<&Self::HasPendingOrders>("HasPendingOrders");
  type.Property<&Self::HasAcceptedOrders>("HasAcceptedOrders");
  type.Property<&Self::HasActiveOrders>("HasActiveOrders");
  type.Property<&Self::HasQueuedOrders>("HasQueuedOrders");
  type.Property<&Self::HasCompletedOrders>("HasCompletedOrders");
}
DESCRIBE(ConstructionOrdersView_SubBridge) {
  type.Method<&ConstructionOrdersView_SubBridge::ReSetup>("ReSetup");
}

ConstructionOrdersView::List ConstructionOrdersView::Where(bool (*fits)(const Order&)) const {
  List orders = Manager() ? Manager()->Orders() : List();
  std::erase_if(orders, [fits](const auto& one) { return !fits(*one); });
  return orders;
}

ConstructionOrdersView::List ConstructionOrdersView::AllOrders() const {
  return Where([](const Order&) { return true; });
}
ConstructionOrdersView::List ConstructionOrdersView::PendingOrders() const {
  return Where([](const Order& one) { return !one.IsAccepted; });
}
ConstructionOrdersView::List ConstructionOrdersView::WorkableOrders() const {
  return Where([](const Order& one) { return !one.IsRejected && !one.IsCanceled; });
}
ConstructionOrdersView::List ConstructionOrdersView::AcceptedOrders() const {
  return Where([](const Order& one) { return one.IsAccepted && !one.IsRejected && !one.IsCanceled; });
}
ConstructionOrdersView::List ConstructionOrdersView::ActiveOrders() const {
  return Where([](const Order& one) { return one.IsAccepted && !one.IsCompleted && !one.IsClaimed; });
}
ConstructionOrdersView::List ConstructionOrdersView::ProcessingOrders() const {
  List orders = ActiveOrders();
  orders.resize(std::min<std::size_t>(orders.size(), 1));
  return orders;
}
ConstructionOrdersView::List ConstructionOrdersView::QueuedOrders() const {
  List orders = ActiveOrders();
  if (!orders.empty()) orders.erase(orders.begin());
  return orders;
}
ConstructionOrdersView::List ConstructionOrdersView::CompletedOrders() const {
  return Where([](const Order& one) { return one.IsAccepted && one.IsCompleted; });
}

void ConstructionOrdersView_SubBridge::ReSetup() {
  TearDown();
  auto* view = Enabled() ? Owner().GetInParents<ConstructionOrdersView>(true) : nullptr;
  if (view) Setup(view);
}
