#include "utility/objects/Clearing.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(SelfClearer) {
  type.Field<&SelfClearer::clearOnAwake>("clearOnAwake");
  type.Method<&SelfClearer::Clear>("Clear");
}
void SelfClearer::Clear() { ObjectExtensions::ClearChildren(Owner(), true); }
void SelfClearer::OnWake() {
  if (clearOnAwake) Clear();
}

DESCRIBE(SelfDestroyer) {
  type.Field<&SelfDestroyer::destroyOnStart>("destroyOnStart");
  type.Method<&SelfDestroyer::Destroy>("Destroy");
}
void SelfDestroyer::OnStart() {
  if (destroyOnStart) Destroy();
}

DESCRIBE(DestroyWhenEmpty) {}
void DestroyWhenEmpty::OnFrame() {
  if (Owner().Children().empty()) engine::Destroy(&Owner());
}

}  // namespace ElbrinExtra
