#include "app/ui/OrderSheet.h"

#include <cmath>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/SubViewList.h"
#include "ui/framework/T.h"
#include "utility/runtime/TimeUtils.h"

DESCRIBE(OrderSheet) {
  type.Field<&OrderSheet::list>("list");
  type.Field<&OrderSheet::waiting>("waiting");
}

void OrderSheet::OnFrame() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  OrderManager* orders = world ? world->OrderManager() : nullptr;
  if (orders != orders_.Get()) Follow(orders);
  waiting->Owner().SetActive(orders && !orders->HasOrder());
  if (!orders || orders->HasOrder()) return;
  waiting->SetText(WorldExtensions::HasSellable(*world)
                       ? engine::Format(T::_("Order/New orders available in X").value_or(""),
                                        TimeUtils::FormatTimeSpan(std::ceil(orders->CurrWaitTime)))
                       : T::_("Order/Make more products for customers").value_or(""));
}

void OrderSheet::Follow(OrderManager* orders) {
  if (orders_) {
    orders_->OnOrderListChanged.Remove<&OrderSheet::OnOrderListChanged>(this);
    orders_->OnOrderClaimed.Remove<&OrderSheet::OnOrderClaimed>(this);
  }
  orders_ = orders;
  if (orders) {
    orders->OnOrderListChanged.Set<&OrderSheet::OnOrderListChanged>(this);
    orders->OnOrderClaimed.Set<&OrderSheet::OnOrderClaimed>(this);
  }
  Refresh();
}

void OrderSheet::Refresh() {
  std::vector<Order*> shown;
  if (orders_) {
    for (const auto& order : orders_->Orders()) shown.push_back(order.get());
  }
  list->Setup(engine::Make<Corvane::SimpleSubViewListData<Order>>(shown));
}
