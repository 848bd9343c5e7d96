#include "factory/logistics/StackStorageGroupData.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/StackStorageData.h"

DESCRIBE(StackStorageGroupData) {
  type.Field<&StackStorageGroupData::guid>("guid");
  type.Field<&StackStorageGroupData::storageDatas>("storageDatas");
}

void StackStorageGroupData::Wakeup(Corvane::Idle::World* world) {
  AWorldManager::Wakeup(world);
  for (const auto& storage : storageDatas) storage->Setup();
}

void StackStorageGroupData::Shutdown() {
  for (const auto& storage : storageDatas) storage->TearDown();
}
