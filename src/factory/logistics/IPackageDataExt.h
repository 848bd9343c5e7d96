#pragma once
#include "factory/logistics/IStorageData.h"

class PackageMapping;

namespace IPackageDataExt {

/// What is in a bundle; of other goods, they themselves.
PackageDatas UnpackIfPossible(const std::shared_ptr<IPackageData>& record);
/// Null for goods that the world does not know.
PackageMapping* GetMapping(const IPackageData& record);
/// How much the workshop gets out of it.
float GetConstructionTimbrexCount(const IPackageData* record);

}  // namespace IPackageDataExt
