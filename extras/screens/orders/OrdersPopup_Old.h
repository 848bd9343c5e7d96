#pragma once
#include <memory>
#include <string>
#include <vector>

#include "screens/orders/NewCustomers.h"
#include "ui/framework/popups/Popup.h"

class Order;
class OrderManager;
class OrderView;
class OrderViewButton;
namespace ElbrinExtra::MonoAnim {
class AMonoAnim;
}

/// Another way to read an order book: one order at a time, with tabs and arrows. The game shows
/// OrdersPopup_New.
class OrdersPopup_Old : public Corvane::Popup {
  DESCRIBED(OrdersPopup_Old, Corvane::Popup)

 public:
  engine::Ref<OrderView> orderViewPrefab;
  engine::Ref<engine::SceneObject> viewsParent;
  engine::Ref<OrderViewButton> orderViewButtonPrefab;
  engine::Ref<engine::SceneObject> viewButtonsParent;
  engine::Ref<OrderView> viewingPendingOrderView, activeOrderView, lastOrderView, autoOrderView;
  std::vector<engine::Ref<ElbrinExtra::MonoAnim::AMonoAnim>> switchPendingAnims;
  engine::Ref<SimpleTooltipCaller> noDiamondTooltip;

  ::OrderManager* OrderManager() const { return manager_.Get(); }
  // They are used again; the first OrderCount show something.
  const std::vector<engine::Ref<OrderView>>& OrderViews() const { return views_; }
  const std::vector<engine::Ref<OrderViewButton>>& OrderViewButtons() const { return buttons_; }
  std::int32_t OrderCount() const { return orderCount_; }

  // ---- the order that is viewed
  std::int32_t ViewIndex() const { return viewIndex_; }
  OrderView* CurrentOrderView() const;
  bool CanInteractWithCurrentOrder() const;
  bool IsCurrentOrderSpecial() const;
  bool AllowVipX2() const;
  std::string CurrentOrderVipSpeech() const;
  bool CanNext() const { return viewIndex_ < orderCount_ - 1; }
  bool CanPrev() const { return viewIndex_ > 0; }
  void ShowDetailView(std::int32_t i);
  void ShowDetailView(const Order* order);

  // ---- the book
  bool IsStockNotEnough() const { return isStockNotEnough_; }
  Order* ActiveOrder() const;
  bool HasOrder() const;
  bool HasCustomerOrder() const;
  bool HasActiveOrder() const { return ActiveOrder(); }
  bool HasActiveCustomerOrder() const;
  bool HasLastOrder() const;
  bool HasAutoOrder() const;

  // ---- new customers
  float TimeTillNewOrders() const;
  bool CanWatchRVNewOrders() const;
  bool CanInstantOrders() const;
  bool ShowRVNewOrdersButton() const;
  std::int32_t NewOrderDiamonds() const { return NewCustomers::Price(OrderManager()); }

  // ---- what can be pressed
  void OnNextPressed();
  void OnPrevPressed();
  void OnOrderAcceptPressed();
  void OnOrderRejectPressed();
  void OnRVx2Pressed();
  void OnRVSpecialAcceptPressed();
  void OnRVOrdersPressed();
  void OnDiamondOrdersPressed();
  void OnInstantOrdersPressed();
  void OnOrderButtonPressed(OrderViewButton& button);

  /// "default", "dynamic"
  const std::vector<std::string>& BindingFilters() const override;

  void OnEnable() override;
  void OnDestroy() override { newCustomers_.LetGo(); }

 protected:
  /// The book that it is opened with, else that of the current world.
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override { Setup(nullptr); }

 private:
  void Setup(::OrderManager* manager);
  void Listen(bool listen);
  void SetupDetailViews();
  void ShowActiveOrders();
  void CheckStock();
  Order* CurrentOrder() const;
  std::int32_t IndexOf(const Order* order) const;  // of its view; -1 without one

  void OnOrderListChanged(const std::vector<std::shared_ptr<Order>>& orders);
  void OnActiveOrderChanged(Order* order);
  void OnOrderClaimed(Order& order);
  void OnOrderCanceled(Order& order);

  engine::Ref<::OrderManager> manager_;
  std::vector<engine::Ref<OrderView>> views_;
  std::vector<engine::Ref<OrderViewButton>> buttons_;
  std::int32_t orderCount_ = 0, viewIndex_ = 0;
  bool isStockNotEnough_ = true, hasCleared_ = false;
  VideoPayment video_;
  NewCustomers newCustomers_{*this};
};
