#include "screens/common/OrderSheet.h"

#include <algorithm>
#include <cmath>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"
#include "ui/framework/Keys.h"
#include "ui/framework/SubViewList.h"
#include "ui/framework/T.h"
#include "utility/runtime/TimeUtils.h"

DESCRIBE(OrderSheet) {
  type.Field<&OrderSheet::list>("list");
  type.Field<&OrderSheet::waiting>("waiting");
  type.Field<&OrderSheet::badge>("badge");
}

void OrderSheet::OnFrame() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  OrderManager* orders = world ? world->OrderManager() : nullptr;
  if (orders != orders_.Get()) Follow(orders);
  if (badge) RefreshBadge();
  waiting->Owner().SetActive(orders && !orders->HasOrder());
  if (!orders || orders->HasOrder()) return;
  waiting->SetText(WorldExtensions::HasSellable(*world)
                       ? engine::Format(T::_(Corvane::Keys::Order_New_orders_available_in_X).value_or(""),
                                        TimeUtils::FormatTimeSpan(std::ceil(orders->CurrWaitTime)))
                       : T::_(Corvane::Keys::Order_Make_more_products_for_customers).value_or(""));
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

/// Whoever has accepted one order has nothing to do before he can claim it.
void OrderSheet::RefreshBadge() {
  std::ptrdiff_t count = 0;
  if (orders_) {
    const auto& all = orders_->Orders();
    const bool chooses = !orders_->ActiveCustomerOrder();
    count = std::count_if(all.begin(), all.end(), [chooses](const auto& order) {
      return order->isAccepted ? order->IsFulfilled() : chooses;
    });
  }
  badge->SetText(std::to_string(count));
  badge->Owner().Parent()->SetActive(count > 0);
}
