#pragma once
#include <memory>
#include <utility>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"

class AStorage;
class ATreeSpecies;
class IPackage;
class PackageMapping;
class StorageRequest;

/// Makes new goods for a storage. Without one they stay with it.
class InstantPackageSpawner : public engine::Component {
  DESCRIBED(InstantPackageSpawner, engine::Component)

 public:
  engine::Ref<ATreeSpecies> treeSpecies;
  engine::Ref<PackageMapping> mapping;
  SecuredDouble value = 1;  // 0: that of a log of the species
  std::int32_t spawnEach = 1;
  float spawnInterval = 0.5f;       // in seconds, as the next
  float durationSeconds = -1;       // 0 or less: without end
  std::int32_t durationTimes = -1;  // from 1 on, how often, in place of how long
  bool requireStorage = true;       // only as long as the storage has room; otherwise the goods wait for it
  engine::Ref<AStorage> manualStorage;

  void OnEnable() override;
  void OnFrame() override;
  void OnDisable() override { spawning_.Stop(); }

 private:
  void Spawn();
  void Deliver(IPackage& package);

  engine::RoutineHandle spawning_;
  std::vector<std::pair<engine::Ref<IPackage>, std::weak_ptr<StorageRequest>>> waiting_;
};
