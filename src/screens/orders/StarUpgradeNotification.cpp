#include "screens/orders/StarUpgradeNotification.h"

#include "app/world/World.h"
#include "commerce/orders/BetterOrders.h"
#include "engine/reflect/Describe.h"

DESCRIBE(StarUpgradeNotification) { type.Property<&StarUpgradeNotification::ShowNoti>("ShowNoti"); }

bool StarUpgradeNotification::ShowNoti() const { return World() && BetterOrders::FindBest(*World()); }

void StarUpgradeNotification::ResetListeners(bool remove, bool add) {
  using Self = StarUpgradeNotification;
  AUINotification::ResetListeners(remove, add);
  if (World()) Connect<&Self::OnWorldChanged>(World()->OnChanged, this, remove, add);
}
