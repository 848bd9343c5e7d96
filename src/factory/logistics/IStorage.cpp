#include "factory/logistics/IStorage.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/IPackageData.h"
#include "factory/logistics/Port.h"

float IStorageExt::FixFloatingPoint(float f) { return engine::RoundToEven(f * 25) / 25; }

float IStorage::ConcurrentPopables() const {
  return IStorageExt::FixFloatingPoint(std::min({NetCount(), Data() ? Data()->Count() : 0, 1.0f}));
}
float IStorage::ConcurrentPushables() const {
  const float capacity = Data() ? Data()->Capacity() : 0, count = Data() ? Data()->Count() : 0;
  return IStorageExt::FixFloatingPoint(std::min({capacity - NetCount(), capacity - count, 1.0f}));
}

float IStorageExt::GetConcurrent(const IStorage& storage, StorageAction action) {
  return FixFloatingPoint((Contains(action, StorageAction::Pop) ? storage.ConcurrentPopables() : 0) +
                          (Contains(action, StorageAction::Push) ? storage.ConcurrentPushables() : 0));
}

StorageAction IStorageExt::Invert(StorageAction action) {
  switch (action) {
    case StorageAction::Push:
      return StorageAction::Pop;
    case StorageAction::Pop:
      return StorageAction::Push;
    case StorageAction::None:
      return StorageAction::Both;
    default:
      return StorageAction::None;
  }
}

const engine::SceneObject* IStorageExt::GetActionPoint(const IStorage& storage, StorageAction action) {
  const IPort* port = action == StorageAction::Pop    ? storage.OutPort()
                      : action == StorageAction::Push ? storage.InPort()
                                                      : nullptr;
  if (port && port->Transform()) return port->Transform();
  const auto* component = dynamic_cast<const engine::Component*>(&storage);
  return component ? &component->Owner() : nullptr;
}

SecuredDouble IStorageExt::GetSumPkgValue(const IStorage& storage) {
  SecuredDouble sum = 0;
  for (const IPackage* package : storage.Packages()) {
    if (const auto record = package->Data()) sum += record->Value();
  }
  return sum;
}
