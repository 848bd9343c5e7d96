#include "factory/logistics/StackStorageGroup.h"

#include <algorithm>

#include "app/world/World.h"
#include "app/world/WorldVisual.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/CommonStorage.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageGroupData.h"
#include "factory/machines/IndoorManager.h"

DESCRIBE(StackStorageGroup) { type.Field<&StackStorageGroup::indoorDataFinder>("indoorDataFinder"); }

void StackStorageGroup::OnWorldInit() {
  const Corvane::Idle::World* world = World() ? World()->Data() : nullptr;
  const auto* group = world ? indoorDataFinder.Find(world->IndoorManager()) : nullptr;
  if (!group) return;
  const auto storages = Owner().GetAllInChildren<CommonStorage>(true);
  const std::size_t known = std::min(storages.size(), group->storageDatas.size());
  for (std::size_t i = 0; i < known; ++i) storages[i]->Setup(group->storageDatas[i].Get());
}
