#include "screens/orders/OrderListSpawner_Processing.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"

DESCRIBE(OrderListSpawner_Processing) {
  type.Field<&OrderListSpawner_Processing::prefab_ForSelling>("prefab_ForSelling");
  type.Field<&OrderListSpawner_Processing::prefab_ForConstruction>("prefab_ForConstruction");
}

void OrderListSpawner_Processing::Setup(const engine::Value& data) {
  LifeCycleView::Setup(data);
  const std::vector<engine::SceneObject*> shown = Owner().Children();
  for (engine::SceneObject* one : shown) engine::Destroy(one);
  if (!Data()) return;
  for (const auto& order : Data()->Orders()) {
    const auto& original = order->IsForConstruction() ? prefab_ForConstruction : prefab_ForSelling;
    engine::Instantiate(*original, &Owner())->Setup(order);
  }
}
