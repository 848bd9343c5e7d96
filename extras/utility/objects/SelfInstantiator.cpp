#include "utility/objects/SelfInstantiator.h"

#include "engine/content/Instantiate.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(SelfInstantiator) {
  type.Field<&SelfInstantiator::prefab>("prefab");
  type.Field<&SelfInstantiator::clearAll>("clearAll");
  type.Field<&SelfInstantiator::resetTransform>("resetTransform");
  type.Field<&SelfInstantiator::onAwake>("onAwake");
  type.Field<&SelfInstantiator::onlyOnce>("onlyOnce");
  type.Method<&SelfInstantiator::DoInstantiate>("DoInstantiate");
}

void SelfInstantiator::DoInstantiate() {
  if (onlyOnce && instanced_) return;
  if (clearAll) ObjectExtensions::ClearChildren(Owner(), true);
  engine::SceneObject* copy = engine::Instantiate(*prefab, &Owner());
  if (resetTransform) ObjectExtensions::ResetToIdentity(*copy, true);
  instanced_ = true;
}

void SelfInstantiator::OnWake() {
  if (onAwake) DoInstantiate();
}

}  // namespace ElbrinExtra
