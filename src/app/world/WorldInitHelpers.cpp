#include "app/world/WorldInitHelpers.h"

#include "app/world/GameConfig.h"
#include "app/world/WorldVisual.h"
#include "engine/content/Instantiate.h"
#include "factory/logistics/BridgeStorage.h"
#include "factory/logistics/ITransporter.h"
#include "factory/logistics/StorageAnalyst.h"
#include "factory/logistics/StorageSetup.h"
#include "factory/logistics/StorageShadow.h"
#include "motion/paths/OWNode.h"

namespace ObjectExtensions = ElbrinExtra::ObjectExtensions;

namespace WorldInitHelpers {
namespace {

/// Not on a vehicle, nor in the place of another one.
bool HasShadow(const AStorage& storage) {
  const engine::SceneObject& object = storage.Owner();
  const auto* meta = object.Get<StorageMeta>();
  return !dynamic_cast<const BridgeStorage*>(&storage) && !object.GetInParents<ITransporter>(true) &&
         !(meta && meta->noShadow);
}

}  // namespace

void PostInit(WorldVisual& worldVisual) {
  NicifyNodes(worldVisual);
  AddStorageShadow(worldVisual);
}

void NicifyNodes(WorldVisual& worldVisual) {
  int place = 0;
  for (auto* node : worldVisual.Owner().GetAllInChildren<ElbrinExtra::Pathing::OWNode>(true)) {
    node->Owner().SetName(std::to_string(place++));
  }
}

void AddStorageShadow(WorldVisual& worldVisual) {
  const engine::SceneObject* original = GameConfig::Instance().StorageShadowTemplate();
  if (!original) return;
  for (AStorage* storage : worldVisual.Owner().GetAllInChildren<AStorage>(true)) {
    if (!HasShadow(*storage)) continue;
    engine::SceneObject* shadow = engine::Instantiate(*original, &storage->Owner());
    shadow->SetName(storage->Name() + " Shadow");
    ObjectExtensions::ResetToIdentity(*shadow, true);
    if (auto* view = shadow->Get<StorageShadow>()) view->Setup(*storage);
  }
}

void AddStorageAnalyst(WorldVisual& worldVisual) {
  for (AStorage* storage : worldVisual.Owner().GetAllInChildren<AStorage>(true)) {
    ObjectExtensions::GetOrAddComponent<StorageAnalyst>(storage->Owner());
  }
}

}  // namespace WorldInitHelpers
