#include "screens/orders/OrderBadge.h"

#include <algorithm>

#include "app/world/Universe.h"
#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "engine/canvas/Text.h"
#include "engine/reflect/Describe.h"

DESCRIBE(OrderBadge) { type.Field<&OrderBadge::count>("count"); }

/// Whoever has accepted one order has nothing to do before he can claim it.
void OrderBadge::OnFrame() {
  const Corvane::Idle::World* world = Corvane::Idle::Universe::CurrentWorld();
  const OrderManager* book = world ? world->OrderManager() : nullptr;
  std::ptrdiff_t waiting = 0;
  if (book) {
    const bool chooses = !book->ActiveCustomerOrder();
    waiting = std::count_if(book->Orders().begin(), book->Orders().end(), [chooses](const auto& order) {
      return order->isAccepted ? order->IsFulfilled() : chooses && !order->isRejected;
    });
  }
  count->SetText(std::to_string(waiting));
  count->Owner().Parent()->SetActive(waiting > 0);
}
