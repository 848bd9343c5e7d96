#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"
#include "utility/runtime/TypedEvents.h"

namespace ElbrinExtra {

/// Keeps as many copies of a template as it is told.
class SimpleSpawner : public engine::Component {
  DESCRIBED(SimpleSpawner, engine::Component)

 public:
  struct ConfigBase {
    DESCRIBED(ConfigBase)
    bool clearRootOnAwake = false;
    bool usePooling = true;
    bool despawnBeforeSpawn = false;  // all are new each time
    bool despawnOnDisable = false;
    bool spawnResetTransform = true;  // a copy stands where the root does
    bool spawnResetScale = true;      // and has no scale of its own
  };
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    ObjectEvent onSpawned, onDespawned;
  };
  engine::Ref<engine::Transform> customSpawnRoot;  // without one, its own object
  engine::Ref<engine::Object> prefab;              // a scene object, or a component that comes with its own
  ConfigBase config;
  ConfigEvents events;

  const ConfigBase& Config() const { return config; }
  ConfigEvents& Events() { return events; }
  engine::Transform& SpawnRoot() const { return customSpawnRoot ? *customSpawnRoot : Owner(); }
  const std::vector<engine::Ref<engine::Object>>& Spawneds() const { return spawneds_; }

  /// The first copies stay.
  void Spawn(std::int32_t count);
  engine::Object* DoSpawn(engine::Object* pre);
  void DoDespawn(engine::Object* instance);
  void DoDespawnAll();

  void OnWake() override;
  void OnDisable() override;

 private:
  std::vector<engine::Ref<engine::Object>> spawneds_;
};

}  // namespace ElbrinExtra
