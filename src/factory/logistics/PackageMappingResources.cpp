/*
 * Finds the kind of goods and the template for a record, among the kinds of the active world.
 * Activating stores the asset as the shared instance and fixes the view class of each mapping;
 * deactivating undoes both. A lookup goes from the record's view class through a map to the
 * mapping, which then chooses by species.
 */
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
void PackageMappingResources::ActivateAsInstance() {
  Active() = this;
  // Every entry of mappings must be set, as it is used without a check.
  for (const auto& mapping : mappings) mapping->CacheType();
}
void PackageMappingResources::DeactivateFromInstance() {
  // Another one may have been activated since, and must stay in place.
  if (Active().Get() != this) return;
  Active() = nullptr;
  for (const auto& mapping : mappings) mapping->UncacheType();
}

const OrderedMap<const engine::Type*, PackageMapping*>& PackageMappingResources::MappingTypes() const {
  // Kept once it has entries, so later changes to mappings do not show; an empty map is built
  // again on the next call.
  if (!mappingTypes_.empty()) return mappingTypes_;
  for (const auto& mapping : mappings) {
    const engine::Type* type = mapping->PkgType();
    // The first mapping of a class wins. Those without a view class are left out, so a null type
    // finds nothing.
    if (type && !mappingTypes_.Contains(type)) mappingTypes_[type] = mapping.Get();
  }
  return mappingTypes_;
}

PackageMapping* PackageMappingResources::FindMapping(const engine::Type* viewType) const {
  PackageMapping* const* found = MappingTypes().Find(viewType);
  return found ? *found : nullptr;
}
PackageMapping* PackageMappingResources::FindMapping(const IPackageData& record) const {
  return FindMapping(record.ViewType());
}
APackage* PackageMappingResources::FindTemplate(const IPackageData& record) const {
  const PackageMapping* mapping = FindMapping(record);
  return mapping ? mapping->FindTemplate(record.TreeSpecies()) : nullptr;
}
PackageMapping* PackageMappingResources::LogMapping() const { return FindMapping<Log>(); }
