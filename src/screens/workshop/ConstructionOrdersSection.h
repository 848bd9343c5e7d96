#pragma once
#include <memory>
#include <vector>

#include "workshop/ConstructionManagerView.h"
#include "workshop/ConstructionOrder.h"

class ConstructionOrderButton;
class ConstructionOrderView;

/// Those who want a house: a tab for each, and the order of the one that is picked.
class ConstructionOrdersSection : public ConstructionManagerView {
  DESCRIBED(ConstructionOrdersSection, ConstructionManagerView)

 public:
  using OrderPtr = std::shared_ptr<ConstructionOrder>;

  engine::Ref<engine::SceneObject> orderButtonsRoot;
  engine::Ref<ConstructionOrderButton> orderButtonTemplate;
  engine::Ref<ConstructionOrderView> orderView;  // shows the picked one; may be none

  std::vector<OrderPtr> PendingOrders() const;
  bool HasPendingOrders() const { return !PendingOrders().empty(); }
  /// Null for none of the workshop's.
  OrderPtr Find(const ConstructionOrder* order) const;
  const std::vector<engine::Ref<ConstructionOrderButton>>& OrderButtons() const { return buttons_; }

  const OrderPtr& ViewingOrder() const { return viewing_; }
  bool HasViewingOrder() const { return viewing_ != nullptr; }
  void SetViewingOrder(const OrderPtr& order);
  /// To a neighbour; behind the last comes the first.
  void ShiftViewingPendingOrder(std::int32_t shift);
  bool CanPressNextOrder() const { return canPressNext_; }
  bool CanPressPrevOrder() const { return canPressPrev_; }
  const std::shared_ptr<Construction>& ViewingConstruction() const { return construction_; }
  bool HasViewingConstruction() const { return construction_ != nullptr; }

  // ---- others, for a video. Without advertisements they are free, but not all the time.
  bool ShowRefreshOrdersButton() const { return !IsAdFree() || RefreshWait() <= 0; }
  bool ShowRefreshOrdersWaitButton() const { return !ShowRefreshOrdersButton(); }
  float RefreshOrdersWaitButtonTime() const;  // seconds
  std::string RefreshWaitText() const;
  void OnRVRefreshOrdersPressed();

  void SetManager(ConstructionManager* manager) override;
  void TryResetOrderButtons();
  void OnWake() override;
  void OnEnable() override;

 protected:
  void Manager_OnOrderListChanged() override;
  void Manager_OnConstructionListChanged() override;

 private:
  bool IsAdFree() const;
  double RefreshWait() const;
  void RefreshViewingConstruction();

  std::vector<engine::Ref<ConstructionOrderButton>> buttons_;
  OrderPtr viewing_;
  std::shared_ptr<Construction> construction_;
  bool canPressNext_ = false, canPressPrev_ = false, isVideoRunning_ = false;
};
