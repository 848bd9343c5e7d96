#include "screens/workshop/BlueprintAutoListView.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "ui/framework/SubViewList.h"
#include "workshop/Blueprint.h"
#include "workshop/ConstructionManager.h"

DESCRIBE(BlueprintAutoListView) { type.Field<&BlueprintAutoListView::list>("list"); }

void BlueprintAutoListView::SetManager(ConstructionManager* manager) {
  ConstructionManagerView::SetManager(manager);
  if (!list) return;
  list->TearDown();
  if (!manager) return;
  auto blueprints = manager->Blueprints();
  const auto rank = [](const auto& one) { return 2 * one->IsUnlocked() + one->IsAvailable(); };
  std::stable_sort(blueprints.begin(), blueprints.end(),
                   [rank](const auto& a, const auto& b) { return rank(a) > rank(b); });
  list->Setup(engine::Make<Corvane::SimpleSubViewListData<Blueprint>>(blueprints));
}
