#include "utility/runtime/ObjectUtils.h"

using namespace engine;

namespace ElbrinExtra {

SceneObject* ObjectUtils::GetGameObject(Object* object) {
  if (!object || !object->IsAlive()) return nullptr;
  if (auto* component = dynamic_cast<Component*>(object)) return &component->Owner();
  return dynamic_cast<SceneObject*>(object);
}

}  // namespace ElbrinExtra
