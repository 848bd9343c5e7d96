#include "screens/orders/OrderManagerListener.h"

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "engine/object/Follow.h"
#include "engine/reflect/Describe.h"

DESCRIBE(OrderManagerListener) {
  type.Field<&OrderManagerListener::changeFlag>("changeFlag");
  type.Field<&OrderManagerListener::ordersChangedEvent>("ordersChangedEvent");
  type.Property<&OrderManagerListener::OrderManager>("OrderManager");
}

void OrderManagerListener::OnEnable() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  SetManager(world ? world->OrderManager() : nullptr);
}

void OrderManagerListener::SetManager(::OrderManager* mng) {
  Listen(false);
  manager_ = mng;
  Listen(true);
}

void OrderManagerListener::Listen(bool listen) {
  using Self = OrderManagerListener;
  if (!manager_) return;
  Follow<&Self::OnOrderListChanged>(manager_->OnOrderListChanged, this, listen);
  Follow<&Self::OnActiveOrderChanged>(manager_->OnActiveOrderChanged, this, listen);
  Follow<&Self::OnOrderFulfilled>(manager_->OnOrderFulfilled, this, listen);
  Follow<&Self::OnOrderClaimed>(manager_->OnOrderClaimed, this, listen);
  Follow<&Self::OnOrderCanceled>(manager_->OnOrderCanceled, this, listen);
}

void OrderManagerListener::Tell(ChangeFlag what) {
  if (!(static_cast<std::int32_t>(changeFlag) & static_cast<std::int32_t>(what))) return;
  ordersChangedEvent();
  TriggerChangedAll();
}
