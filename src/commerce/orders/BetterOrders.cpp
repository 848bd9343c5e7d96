#include "commerce/orders/BetterOrders.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "commerce/orders/SupervisorOffers.h"
#include "model/idle/Upgradable.h"

using Corvane::Idle::Upgradable;

const Upgradable* BetterOrders::FindBest(const Corvane::Idle::World& world) {
  const OrderManager* book = world.OrderManager();
  if (!book || SupervisorOffers::AnybodyAwaitsStars(world)) return nullptr;
  std::vector<Upgradable*> offers = book->BizUpgradables();
  std::erase_if(offers, [&world](const Upgradable* one) {
    return one->MaxUpgraded() || !one->CanUpgrade(world.BizPoint());
  });
  // Several cost the same at first: more gold is felt at once.
  const auto byPrice = [book](const Upgradable* one) {
    return std::pair(double{one->Price()}, one != book->valueAddUpgrade.Get());
  };
  const auto best = std::ranges::min_element(offers, {}, byPrice);
  return best == offers.end() ? nullptr : *best;
}
