#pragma once
#include <vector>

#include "app/world/AWorldManager.h"

class StackStorageData;

/// The storages of one kind.
class StackStorageGroupData : public AWorldManager {
  DESCRIBED(StackStorageGroupData, AWorldManager)

 public:
  std::string guid;
  std::vector<engine::Ref<StackStorageData>> storageDatas;

  std::string Key() const override { return "StackStorageGroupData" + guid; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Shutdown() override;
};
