#include "factory/logistics/IPackageDataExt.h"

#include "factory/logistics/BundlePackageData.h"
#include "factory/logistics/PackageMapping.h"
#include "factory/logistics/PackageMappingResources.h"

PackageDatas IPackageDataExt::UnpackIfPossible(const std::shared_ptr<IPackageData>& record) {
  const auto* bundle = dynamic_cast<const BundlePackageData*>(record.get());
  if (!bundle) return {record};
  return {bundle->Packages().begin(), bundle->Packages().end()};
}

PackageMapping* IPackageDataExt::GetMapping(const IPackageData& record) {
  const auto* kinds = PackageMappingResources::Instance();
  return kinds ? kinds->FindMapping(record) : nullptr;
}

float IPackageDataExt::GetConstructionTimbrexCount(const IPackageData* record) {
  const PackageMapping* mapping = record ? GetMapping(*record) : nullptr;
  return mapping ? mapping->GetConstructionTimbrexCount() : 0;
}
