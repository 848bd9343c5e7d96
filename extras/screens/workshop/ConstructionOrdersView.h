#pragma once
#include <memory>
#include <vector>

#include "ui/framework/SubViewList.h"
#include "workshop/ConstructionManagerView.h"
#include "workshop/ConstructionOrder.h"

using ConstructionOrderListViewData = Corvane::SimpleSubViewListData<ConstructionOrder>;

/// The orders of a workshop, in lists by how they stand. Each list can fill a subview.
class ConstructionOrdersView : public ConstructionManagerView {
  DESCRIBED(ConstructionOrdersView, ConstructionManagerView)

 public:
  using List = std::vector<std::shared_ptr<ConstructionOrder>>;
  using ListData = std::shared_ptr<ConstructionOrderListViewData>;

  List AllOrders() const;
  List PendingOrders() const;     // not accepted, also when they were rejected
  List WorkableOrders() const;    // neither rejected nor canceled
  List AcceptedOrders() const;    // of these
  List ActiveOrders() const;      // accepted and not completed
  List ProcessingOrders() const;  // the first of these
  List QueuedOrders() const;      // those behind it
  List CompletedOrders() const;

  ListData SubView_AllOrders() const { return AsData(AllOrders()); }
  ListData SubView_PendingOrders() const { return AsData(PendingOrders()); }
  ListData SubView_AcceptedOrders() const { return AsData(AcceptedOrders()); }
  ListData SubView_ActiveOrders() const { return AsData(ActiveOrders()); }
  ListData SubView_ProcessingOrders() const { return AsData(ProcessingOrders()); }
  ListData SubView_QueuedOrders() const { return AsData(QueuedOrders()); }
  ListData SubView_CompletedOrders() const { return AsData(CompletedOrders()); }
  bool HasPendingOrders() const { return !PendingOrders().empty(); }
  bool HasAcceptedOrders() const { return !AcceptedOrders().empty(); }
  bool HasActiveOrders() const { return !ActiveOrders().empty(); }
  bool HasQueuedOrders() const { return !QueuedOrders().empty(); }
  bool HasCompletedOrders() const { return !CompletedOrders().empty(); }

 private:
  static ListData AsData(const List& orders) { return engine::Make<ConstructionOrderListViewData>(orders); }
  List Where(bool (*fits)(const ConstructionOrder&)) const;
};

/// Fills its subviews from the view above it.
class ConstructionOrdersView_SubBridge : public Corvane::LifeCycleView<ConstructionOrdersView> {
  DESCRIBED(ConstructionOrdersView_SubBridge, Corvane::LifeCycleView<ConstructionOrdersView>)

 public:
  void ReSetup();
  void OnEnable() override { ReSetup(); }
  void OnDisable() override { TearDown(); }
};
