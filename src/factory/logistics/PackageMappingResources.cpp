#include "factory/logistics/PackageMappingResources.h"

#include "engine/content/Content.h"
#include "engine/object/Static.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/IPackageData.h"
#include "factory/logistics/PackageMapping.h"

namespace {
engine::Ref<PackageMappingResources>& Active() {
  return engine::Static<engine::Ref<PackageMappingResources>>();
}
}  // namespace

DESCRIBE(PackageMappingResources) { type.Field<&PackageMappingResources::mappings>("mappings"); }

PackageMappingResources* PackageMappingResources::Instance() {
  if (Active()) return Active().Get();
  return engine::Content::Current().Get<PackageMappingResources>("PackageMappingResources");
}
void PackageMappingResources::ActivateAsInstance() { Active() = this; }
void PackageMappingResources::DeactivateFromInstance() {
  if (Active().Get() == this) Active() = nullptr;
}

PackageMapping* PackageMappingResources::FindMapping(const engine::Type* viewType) const {
  for (const auto& mapping : mappings) {
    if (viewType && mapping->PkgType() == viewType) return mapping.Get();
  }
  return nullptr;
}
PackageMapping* PackageMappingResources::FindMapping(const IPackageData& record) const {
  return FindMapping(record.ViewType());
}
APackage* PackageMappingResources::FindTemplate(const IPackageData& record) const {
  const PackageMapping* mapping = FindMapping(record);
  return mapping ? mapping->FindTemplate(record.TreeSpecies()) : nullptr;
}
PackageMapping* PackageMappingResources::LogMapping() const { return FindMapping(&engine::TypeOf<Log>()); }
