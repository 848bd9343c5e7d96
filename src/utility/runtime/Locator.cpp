#include "utility/runtime/Locator.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectUtils.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(Locator) { type.Field<&Locator::label>("label"); }

std::vector<Locator*> Locator::Locate(Object* object, bool includeInactive) {
  const SceneObject* from = ObjectUtils::GetGameObject(object);
  return from ? from->GetAllInChildren<Locator>(includeInactive) : std::vector<Locator*>();
}

Locator* Locator::Locate(Object* object, std::string_view label, bool includeInactive) {
  for (Locator* locator : Locate(object, includeInactive)) {
    if (locator->label == label) return locator;
  }
  return nullptr;
}

}  // namespace ElbrinExtra
