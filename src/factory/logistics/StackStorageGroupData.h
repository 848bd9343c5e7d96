#pragma once
#include "factory/logistics/AStorageGroupData.h"

class StackStorageData;

/// Piles of one kind.
class StackStorageGroupData : public AStorageGroupData {
  DESCRIBED(StackStorageGroupData, AStorageGroupData)

 public:
  std::vector<engine::Ref<StackStorageData>> storageDatas;

  const std::vector<engine::Ref<StackStorageData>>& StorageDatas() const { return storageDatas; }
  std::vector<AStorageData*> AStorageDatas() const override;
  std::string Key() const override { return "StackStorageGroupData" + guid; }
};
