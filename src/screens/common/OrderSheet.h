#pragma once
#include "commerce/orders/OrderManager.h"

namespace Corvane {
class SubViewList;
}
namespace engine {
class Text;
}

/// A plain sheet with the orders of the current world.
class OrderSheet : public engine::Component {
  DESCRIBED(OrderSheet, engine::Component)

 public:
  engine::Ref<Corvane::SubViewList> list;
  engine::Ref<engine::Text> waiting;  // when customers come, while there are none
  engine::Ref<engine::Text> badge;    // how many wait for the player; its dot is only there if any do

  void OnFrame() override;

 private:
  void Follow(OrderManager* orders);
  void OnOrderListChanged(const OrderManager::OrderList& /*orders*/) { Refresh(); }
  void OnOrderClaimed(Order& /*order*/) { Refresh(); }  // the last one leaves no list to tell of
  void Refresh();
  void RefreshBadge();
  engine::Ref<OrderManager> orders_;
};
