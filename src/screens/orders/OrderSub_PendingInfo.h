#pragma once
#include <memory>
#include <vector>

#include "screens/orders/AOrderSection.h"

class Order;
class OrderView;
class OrderViewButton;
namespace ElbrinExtra::MonoAnim {
class AMonoAnim;
}

/// The customers who wait for an answer: a tab for each, and the order of the one that is picked.
class OrderSub_PendingInfo : public AOrderSection {
  DESCRIBED(OrderSub_PendingInfo, AOrderSection)

 public:
  using Orders = std::vector<std::shared_ptr<Order>>;

  engine::Ref<OrderView> showingPendingOrderView;
  engine::Ref<OrderViewButton> pendingOrderButtonPrefab;
  engine::Ref<engine::SceneObject> pendingOrderButtonsParent;
  std::vector<engine::Ref<ElbrinExtra::MonoAnim::AMonoAnim>> switchPendingAnims;

  const std::vector<engine::Ref<OrderViewButton>>& PendingOrderButtons() const { return buttons_; }
  Order* ShowingPendingOrder() const { return showing_.get(); }
  bool CanPendingNext() const { return canPendingNext_; }
  bool CanPendingPrev() const { return canPendingPrev_; }
  bool HasStock() const { return hasStock_; }
  /// An order is under way, or waits to be claimed.
  bool PendingBlocked() const;
  Orders PendingOrders() const;
  bool HasPendingOrders() const { return !PendingOrders().empty(); }
  bool IsNeeded() const override { return HasPendingOrders(); }

  void ShowPendingOrder(const std::shared_ptr<Order>& order);
  void ShowPendingOrder(int index);  // that of a tab
  void SwitchPendingOrder(bool next);
  /// One that was not refused, and takes no video. For the tutorial, and beside one that takes a video.
  void ShowSimpleOrder();
  bool OffersSimpleOrder() const;
  void OnOrdersChanged();

  void OnEnable() override;
  void OnDisable() override { ShowPendingOrder(nullptr); }

 private:
  std::shared_ptr<Order> FirstSimpleOrder() const;
  void CheckSetups();
  void SetupPendingOrderButtons();
  int IndexOf(const Order* order) const;  // of its tab; -1 without one
  void MarkButtons();
  void OnButtonPressed(OrderViewButton& button);
  void CheckStock();

  std::vector<engine::Ref<OrderViewButton>> buttons_;
  std::shared_ptr<Order> showing_;
  bool canPendingNext_ = false, canPendingPrev_ = false, hasStock_ = false;
};
