#include "app/world/InstancedObjectsDestroyer.h"

#include "engine/content/Asset.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

DESCRIBE(InstancedObjectsDestroyer) {}

void InstancedObjectsDestroyer::OnDestroy() {
  for (const auto& object : std::exchange(instancedObjects_, {})) {
    if (auto* sceneObject = dynamic_cast<engine::SceneObject*>(object.Get())) {
      Destroy(sceneObject);
    } else if (auto* component = dynamic_cast<engine::Component*>(object.Get())) {
      Destroy(component);
    } else if (auto* asset = dynamic_cast<engine::Asset*>(object.Get())) {
      Destroy(asset);
    }
  }
}
