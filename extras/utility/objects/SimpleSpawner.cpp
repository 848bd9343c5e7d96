#include "utility/objects/SimpleSpawner.h"

#include "engine/content/Instantiate.h"
#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "utility/presentation/Pooling.h"
#include "utility/runtime/ObjectExtensions.h"
#include "utility/runtime/ObjectUtils.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(SimpleSpawner::ConfigBase) {
  type.Field<&ConfigBase::clearRootOnAwake>("clearRootOnAwake");
  type.Field<&ConfigBase::usePooling>("usePooling");
  type.Field<&ConfigBase::despawnBeforeSpawn>("despawnBeforeSpawn");
  type.Field<&ConfigBase::despawnOnDisable>("despawnOnDisable");
  type.Field<&ConfigBase::spawnResetTransform>("spawnResetTransform");
  type.Field<&ConfigBase::spawnResetScale>("spawnResetScale");
}

DESCRIBE(SimpleSpawner::ConfigEvents) {
  type.Field<&ConfigEvents::onSpawned>("onSpawned");
  type.Field<&ConfigEvents::onDespawned>("onDespawned");
}

DESCRIBE(SimpleSpawner) {
  type.Field<&SimpleSpawner::customSpawnRoot>("customSpawnRoot");
  type.Field<&SimpleSpawner::prefab>("prefab");
  type.Field<&SimpleSpawner::config>("config");
  type.Field<&SimpleSpawner::events>("events");
  type.Method<&SimpleSpawner::Spawn>("Spawn");
  type.Method<&SimpleSpawner::DoDespawnAll>("DoDespawnAll");
}

void SimpleSpawner::Spawn(std::int32_t count) {
  if (config.despawnBeforeSpawn) DoDespawnAll();
  if (!prefab) return;
  const auto wanted = static_cast<std::size_t>(std::max(count, 0));
  while (spawneds_.size() < wanted) spawneds_.emplace_back(DoSpawn(prefab.Get()));
  while (spawneds_.size() > wanted) {
    const Ref<Object> last = spawneds_.back();
    spawneds_.pop_back();
    DoDespawn(last.Get());
  }
}

Object* SimpleSpawner::DoSpawn(Object* pre) {
  if (!pre) return nullptr;
  Object* instance = config.usePooling ? Pooling::Pooling::Spawn(pre, &SpawnRoot()) : nullptr;
  if (!instance) instance = InstantiateAny(*pre, &SpawnRoot());
  SceneObject* object = ObjectUtils::GetGameObject(instance);
  if (object && config.spawnResetTransform)
    ObjectExtensions::ResetToIdentity(*object, config.spawnResetScale);
  events.onSpawned(instance);
  return instance;
}

void SimpleSpawner::DoDespawn(Object* instance) {
  if (!instance) return;
  if (config.usePooling) {
    Pooling::Pooling::DespawnOrDestroy(instance);
  } else if (SceneObject* object = ObjectUtils::GetGameObject(instance)) {
    DestroyLater(object);
  } else if (auto* asset = dynamic_cast<Asset*>(instance)) {
    Destroy(asset);
  }
  events.onDespawned(instance);
}

void SimpleSpawner::DoDespawnAll() {
  for (const Ref<Object>& instance : std::exchange(spawneds_, {})) DoDespawn(instance.Get());
}

void SimpleSpawner::OnWake() {
  if (config.clearRootOnAwake) ObjectExtensions::ClearChildren(SpawnRoot());
}

void SimpleSpawner::OnDisable() {
  if (!config.despawnOnDisable) return;
  if (&SpawnRoot() == &Owner())
    LogError("What is being hidden cannot lose its children now. Give the spawner a root of its own.", this);
  DoDespawnAll();
}

}  // namespace ElbrinExtra
