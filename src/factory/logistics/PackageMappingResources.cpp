#include "factory/logistics/PackageMappingResources.h"

#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/PackageMapping.h"

namespace {
engine::Ref<PackageMappingResources>& Active() {
  return engine::Static<engine::Ref<PackageMappingResources>>();
}
}  // namespace

DESCRIBE(PackageMappingResources) { type.Field<&PackageMappingResources::mappings>("mappings"); }

PackageMappingResources* PackageMappingResources::Instance() { return Active().Get(); }
void PackageMappingResources::ActivateAsInstance() { Active() = this; }
void PackageMappingResources::DeactivateFromInstance() {
  if (Instance() == this) Active() = nullptr;
}
