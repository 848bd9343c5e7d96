#include "factory/logistics/StorageSetup.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/StackStorageData.h"

DESCRIBE(StorageDataSetter) { type.Field<&StorageDataSetter::data>("data"); }
DESCRIBE(LogStorageSetup) {
  type.Field<&LogStorageSetup::logStorages>("logStorages");
  type.Field<&LogStorageSetup::logStoragesData>("logStoragesData");
}
DESCRIBE(StorageMeta) { type.Field<&StorageMeta::noShadow>("noShadow"); }

void StorageDataSetter::OnWorldInit() {
  auto* content = dynamic_cast<IStorageData*>(data.Get());
  auto* storage = Owner().Get<IStorage>();
  if (content && storage) storage->Setup(content);
}

void LogStorageSetup::OnStart() {
  const std::size_t known = std::min(logStorages.size(), logStoragesData.size());
  for (std::size_t i = 0; i < known; ++i) logStorages[i]->Setup(logStoragesData[i].Get());
}
