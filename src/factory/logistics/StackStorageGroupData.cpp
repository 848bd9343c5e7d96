#include "factory/logistics/StackStorageGroupData.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/StackStorageData.h"

DESCRIBE(StackStorageGroupData) { type.Field<&StackStorageGroupData::storageDatas>("storageDatas"); }

std::vector<AStorageData*> StackStorageGroupData::AStorageDatas() const {
  std::vector<AStorageData*> datas;
  for (const auto& storage : storageDatas) datas.push_back(&*storage);
  return datas;
}
