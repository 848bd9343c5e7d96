#pragma once
#include "app/world/WorldSub.h"
#include "engine/reflect/Type.h"
#include "utility/runtime/FieldFinder.h"

class AStackStorage;
class IndoorManager;
class StackStorageGroupData;

/// Storages in the scene that show those of a group, each the one at its own place.
class StackStorageGroup : public WorldSub {
  DESCRIBED(StackStorageGroup, engine::Component)

 public:
  ElbrinExtra::FieldFinderOf<IndoorManager, StackStorageGroupData> indoorDataFinder;
  engine::Ref<StackStorageGroupData> data;  // when the factory has none for it

  StackStorageGroupData* Data() const { return data.Get(); }
  const std::vector<engine::Ref<AStackStorage>>& Storages() const;
  void OnWorldInit() override;

 private:
  mutable ElbrinExtra::ObjectExtensions::CachedList<AStackStorage> storages_;
};
