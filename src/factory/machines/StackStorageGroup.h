#pragma once
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"
#include "utility/runtime/FieldFinder.h"

class AStackStorage;
class ConstructionManager;
class IndoorManager;
class StackStorageGroupData;

/// Storages in the scene that show those of a group, each the one at its own place.
class StackStorageGroup : public WorldSub {
  DESCRIBED(StackStorageGroup, engine::Component)

 public:
  ElbrinExtra::FieldFinderOf<IndoorManager, StackStorageGroupData> indoorDataFinder;
  ElbrinExtra::FieldFinderOf<ConstructionManager, StackStorageGroupData> constructionDataFinder;
  engine::Ref<StackStorageGroupData> data;  // when neither of the two is set

  StackStorageGroupData* Data() const { return data.Get(); }
  const std::vector<engine::Ref<AStackStorage>>& Storages() const;
  void OnWorldInit() override;

 private:
  mutable ElbrinExtra::ObjectExtensions::CachedList<AStackStorage> storages_;
};
