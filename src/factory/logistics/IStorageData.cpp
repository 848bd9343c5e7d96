#include "factory/logistics/IStorageData.h"

#include "factory/logistics/IPackageData.h"

namespace IStorageDataExt {

float PkgCountByVolume(const IStorageData* data) {
  float sum = 0;
  for (const auto& package : data ? data->Packages() : PackageDatas()) sum += package->VolumeCost();
  return sum;
}
float PkgCountByNumber(const IStorageData* data) {
  return data ? static_cast<float>(data->Packages().size()) : 0;
}

}  // namespace IStorageDataExt
