#pragma once
#include <memory>
#include <vector>

#include "ui/framework/popups/Popup.h"

class Order;
class OrderView;
namespace engine {
class PanelStyle;
class RectTransform;
class Text;
}  // namespace engine

/// The customers of the current world side by side, and below them the order of the one that is picked. What
/// the warehouse sells without the player has a row of its own.
class OrdersPopup_New : public Corvane::Popup {
  DESCRIBED(OrdersPopup_New, Corvane::Popup)

 public:
  std::vector<engine::Ref<OrderView>> customers;
  engine::Ref<OrderView> order;
  engine::Ref<engine::RectTransform> notch;  // points from the order to its customer
  engine::Ref<engine::PanelStyle> panel, pickedPanel;
  engine::Ref<OrderView> automatic;   // the order that the warehouse has found by itself
  engine::Ref<engine::Text> waiting;  // when customers come, while there are none

  void Pick(std::int32_t customer);

  void OnFrame() override { Refresh(); }

 protected:
  void OnBeginShow(const engine::Value& data, bool animated) override;
  void OnDismissed() override;

 private:
  using Orders = std::vector<std::shared_ptr<Order>>;
  Orders OrdersNow() const;
  void Refresh();
  void Show(Orders orders);
  void ShowAutomatic();
  void Arrange();
  void ShowWaiting();

  Orders shown_;
  std::size_t picked_ = 0;
};
