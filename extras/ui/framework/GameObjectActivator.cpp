#include "ui/framework/GameObjectActivator.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

DESCRIBE(GameObjectActivator) {
  type.Field<&GameObjectActivator::activeTrigger>("activeTrigger");
  type.Field<&GameObjectActivator::activated>("activated");
  type.Method<&GameObjectActivator::Activate>("Activate");
}

void GameObjectActivator::Activate(bool active) {
  Owner().SetActive(active);
  if (active && !activated) activeTrigger.Trigger();
  activated = active;
}

}  // namespace ElbrinExtra
