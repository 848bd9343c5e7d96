#include "screens/store/ShopView.h"

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "workshop/ConstructionManager.h"
#include "workshop/ConstructionSite.h"

DESCRIBE(ShopView) {
  type.Property<&ShopView::HasWorkshopChest>("HasWorkshopChest");
  type.Property<&ShopView::HasCustomers>("HasCustomers");
}
DESCRIBE(LTEShopViewList) {}

bool ShopView::HasWorkshopChest() const {
  const auto* world = Data() ? Data()->World() : nullptr;
  const auto* workshop = world && !world->IsEventWorld() ? world->ConstructionManager() : nullptr;
  return workshop && workshop->Site() && workshop->Site()->IsBuilt();
}

bool ShopView::HasCustomers() const {
  const auto* world = Data() ? Data()->World() : nullptr;
  return world && world->OrderManager();
}

void LTEShopViewList::OnStart() {
  const auto* shelf = Owner().GetInParents<ShopView>(true);
  if (shelf && shelf->Data()) Setup(shelf->Data()->DiamondBizPoints());
}
