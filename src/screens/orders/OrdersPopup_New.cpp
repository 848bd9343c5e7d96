#include "screens/orders/OrdersPopup_New.h"

#include <algorithm>
#include <cmath>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "commerce/orders/OrderManager.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/PanelStyle.h"
#include "engine/canvas/Text.h"
#include "engine/platform/Screen.h"
#include "engine/reflect/Describe.h"
#include "screens/orders/OrderView.h"
#include "ui/framework/Keys.h"
#include "ui/framework/T.h"
#include "utility/runtime/TimeUtils.h"

DESCRIBE(OrdersPopup_New) {
  type.Field<&OrdersPopup_New::customers>("customers");
  type.Field<&OrdersPopup_New::order>("order");
  type.Field<&OrdersPopup_New::notch>("notch");
  type.Field<&OrdersPopup_New::panel>("panel");
  type.Field<&OrdersPopup_New::pickedPanel>("pickedPanel");
  type.Field<&OrdersPopup_New::automatic>("automatic");
  type.Field<&OrdersPopup_New::waiting>("waiting");
  type.Method<&OrdersPopup_New::Pick>("Pick");
}

void OrdersPopup_New::OnBeginShow(const engine::Value& /*data*/, bool /*animated*/) { Show(OrdersNow()); }
void OrdersPopup_New::OnDismissed() {
  Show({});
  automatic->TearDown();
}

/// Those that he answers himself, as many as there are places.
OrdersPopup_New::Orders OrdersPopup_New::OrdersNow() const {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  Orders orders;
  if (!world || !world->OrderManager()) return orders;
  for (const auto& one : world->OrderManager()->Orders()) {
    if (!one->isRejected && !one->isAuto && orders.size() < customers.size()) orders.push_back(one);
  }
  return orders;
}

void OrdersPopup_New::Refresh() {
  if (Orders now = OrdersNow(); now != shown_) Show(std::move(now));
  if (shown_.empty()) ShowWaiting();
  ShowAutomatic();
  Arrange();
}

void OrdersPopup_New::Show(Orders orders) {
  shown_ = std::move(orders);
  for (std::size_t i = 0; i < customers.size(); ++i) {
    customers[i]->TearDown();
    customers[i]->Owner().SetActive(i < shown_.size());
    if (i < shown_.size()) customers[i]->Setup(shown_[i]);
  }
  order->TearDown();
  order->Owner().SetActive(!shown_.empty());
  waiting->Owner().Parent()->SetActive(shown_.empty());
  if (shown_.empty()) return;
  const auto best =
      std::find_if(shown_.begin(), shown_.end(), [](const auto& one) { return one->isGoodDeal; });
  Pick(best == shown_.end() ? 0 : static_cast<std::int32_t>(best - shown_.begin()));
}

void OrdersPopup_New::ShowAutomatic() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  Order* found = world && world->OrderManager() ? world->OrderManager()->ActiveAutoOrder() : nullptr;
  automatic->Owner().SetActive(found);
  if (found != automatic->Data()) automatic->Setup(found);
}

void OrdersPopup_New::Pick(std::int32_t customer) {
  const auto picked = static_cast<std::size_t>(customer);
  if (picked >= shown_.size()) return;
  for (std::size_t i = 0; i < customers.size(); ++i) {
    customers[i]->Owner().Get<engine::Image>()->SetPanel(i == picked ? pickedPanel : panel);
  }
  order->TearDown();
  order->Setup(shown_[picked]);
  picked_ = picked;
  Arrange();
}

/// Upright, they stand in the middle of their row. On a wide screen they stand where the file has them.
void OrdersPopup_New::Arrange() {
  const engine::Screen& screen = engine::Screen::Current();
  if (shown_.empty() || screen.width > screen.height) return;
  constexpr float kGap = 16;
  const auto rect = [this](std::size_t i) { return engine::RectTransform::Of(customers[i]->Owner()); };
  const float width = rect(0)->Size().x, step = width + kGap;
  const float start = (rect(0)->Parent()->Size().x + kGap - step * static_cast<float>(shown_.size())) / 2;
  for (std::size_t i = 0; i < shown_.size(); ++i) {
    rect(i)->SetAnchoredPosition({start + step * static_cast<float>(i), 0});
  }
  notch->SetAnchoredPosition({rect(picked_)->AnchoredPosition().x + width / 2, notch->AnchoredPosition().y});
}

void OrdersPopup_New::ShowWaiting() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  if (!world || !world->OrderManager()) return;
  waiting->SetText(
      WorldExtensions::HasSellable(*world)
          ? engine::Format(T::_(Corvane::Keys::Order_New_orders_available_in_X).value_or(""),
                           TimeUtils::FormatTimeSpan(std::ceil(world->OrderManager()->CurrWaitTime)))
          : T::_(Corvane::Keys::Order_Make_more_products_for_customers).value_or(""));
}
