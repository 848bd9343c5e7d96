#include "factory/logistics/TerminatingStorage.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/StorageRequestHelper.h"

DESCRIBE(TerminatingStorage) {}

void TerminatingStorage::Push(IPackage& package) {
  engine::LogDetail("TerminatingStorage: Destroyed " + package.Transform().Name());
  package.DoDestroy();
  InvokeChanged();
}

void TerminatingStorage::Request(const std::shared_ptr<StorageRequest>& request) {
  request->storage = this;
  StorageRequestHelper::ProcessInstant(*request, [this] { return StoragePushLocation(Owner()); });
}
