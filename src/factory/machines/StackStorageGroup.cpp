#include "factory/machines/StackStorageGroup.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/AStackStorage.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"
#include "factory/machines/IndoorManager.h"
#include "workshop/ConstructionManager.h"

DESCRIBE(StackStorageGroup) {
  type.Field<&StackStorageGroup::indoorDataFinder>("indoorDataFinder");
  type.Field<&StackStorageGroup::constructionDataFinder>("constructionDataFinder");
  type.Field<&StackStorageGroup::data>("data");
}

const std::vector<engine::Ref<AStackStorage>>& StackStorageGroup::Storages() const {
  return ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, storages_, true);
}

void StackStorageGroup::OnWorldInit() {
  const Corvane::Idle::World* world = WorldData();
  if (world && indoorDataFinder.IsValid()) {
    data = indoorDataFinder.Find(world->IndoorManager());
  } else if (world && constructionDataFinder.IsValid()) {
    data = constructionDataFinder.Find(world->ConstructionManager());
  }
  if (!data) return;
  const std::size_t known = std::min(Storages().size(), data->storageDatas.size());
  for (std::size_t i = 0; i < known; ++i) Storages()[i]->Setup(data->storageDatas[i].Get());
}
