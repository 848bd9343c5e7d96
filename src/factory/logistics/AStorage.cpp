#include "factory/logistics/AStorage.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/IPackageData.h"
#include "factory/machines/IMachine.h"

DESCRIBE(AStorage) {}

float IStorageExt::FixFloatingPoint(float f) { return engine::RoundToEven(f * 25) / 25; }

float IStorage::ConcurrentPopables() const {
  return IStorageExt::FixFloatingPoint(std::min({NetCount(), Data() ? Data()->Count() : 0, 1.0f}));
}
float IStorage::ConcurrentPushables() const {
  const float capacity = Data() ? Data()->Capacity() : 0, count = Data() ? Data()->Count() : 0;
  return IStorageExt::FixFloatingPoint(std::min({capacity - NetCount(), capacity - count, 1.0f}));
}

float IStorageExt::GetConcurrent(const IStorage& storage, StorageAction action) {
  const auto flags = static_cast<std::int32_t>(action);
  return FixFloatingPoint((flags & 2 ? storage.ConcurrentPopables() : 0) +
                          (flags & 1 ? storage.ConcurrentPushables() : 0));
}

SecuredDouble IStorageExt::GetSumPkgValue(const IStorage& storage) {
  SecuredDouble sum = 0;
  for (const IPackage* package : storage.Packages()) {
    if (const auto record = package->Data()) sum += record->Value();
  }
  return sum;
}

void AStorage::Clear() {
  for (IPackage* package : Packages()) package->DoDestroy();
  if (IStorageData* data = Data()) data->Clear();
  InvokeChanged();
}

bool AStorage::IsIndependent() const { return !Owner().GetInParents<IMachine>(true); }
