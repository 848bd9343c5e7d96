#pragma once
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/content/Asset.h"

class CommonStorage;
class StackStorageData;

// What gives storages of the scene their data, or says something about them.

/// Gives the storage beside it this data when the world begins.
class StorageDataSetter : public WorldSub {
  DESCRIBED(StorageDataSetter, engine::Component)

 public:
  engine::Ref<engine::Asset> data;
  void OnWorldInit() override;
};

/// Gives each storage the data at the same place when it first becomes active.
class LogStorageSetup : public engine::Component {
  DESCRIBED(LogStorageSetup, engine::Component)

 public:
  std::vector<engine::Ref<CommonStorage>> logStorages;
  std::vector<engine::Ref<StackStorageData>> logStoragesData;
  void OnStart() override;
};

class StorageMeta : public engine::Component {
  DESCRIBED(StorageMeta, engine::Component)

 public:
  bool noShadow = false;
};
