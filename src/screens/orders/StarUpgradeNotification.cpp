#include "screens/orders/StarUpgradeNotification.h"

#include <algorithm>

#include "app/world/World.h"
#include "commerce/orders/OrderManager.h"
#include "commerce/orders/SupervisorOffers.h"
#include "engine/reflect/Describe.h"
#include "model/idle/Upgradable.h"

DESCRIBE(StarUpgradeNotification) { type.Property<&StarUpgradeNotification::ShowNoti>("ShowNoti"); }

bool StarUpgradeNotification::ShowNoti() const {
  if (!World() || !World()->OrderManager()) return false;
  if (SupervisorOffers::AnybodyAwaitsStars(*World())) return false;
  return std::ranges::any_of(World()->OrderManager()->BizUpgradables(),
                             [this](const Corvane::Idle::Upgradable* one) {
                               return !one->MaxUpgraded() && one->CanUpgrade(World()->BizPoint());
                             });
}

void StarUpgradeNotification::ResetListeners(bool remove, bool add) {
  using Self = StarUpgradeNotification;
  AUINotification::ResetListeners(remove, add);
  if (World()) Connect<&Self::OnWorldChanged>(World()->OnChanged, this, remove, add);
}
