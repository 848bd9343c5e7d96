#pragma once
#include "app/world/WorldSub.h"
#include "engine/reflect/Type.h"
#include "utility/runtime/FieldFinder.h"

class IndoorManager;
class StackStorageGroupData;

/// Storages in the scene that show those of a group, each the one at its own place.
class StackStorageGroup : public WorldSub {
  DESCRIBED(StackStorageGroup, engine::Component)

 public:
  ElbrinExtra::FieldFinderOf<IndoorManager, StackStorageGroupData> indoorDataFinder;
  void OnWorldInit() override;
};
