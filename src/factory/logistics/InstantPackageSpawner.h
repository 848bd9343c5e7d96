#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "model/values/SecuredDouble.h"

class AStorage;
class PackageMapping;
class TreeSpecies;

/// Makes new goods for a storage, as long as that has room.
class InstantPackageSpawner : public engine::Component {
  DESCRIBED(InstantPackageSpawner, engine::Component)

 public:
  engine::Ref<TreeSpecies> treeSpecies;
  engine::Ref<PackageMapping> mapping;
  SecuredDouble value = 1;  // 0: that of a log of the species
  std::int32_t spawnEach = 1;
  float spawnInterval = 0.5f;
  engine::Ref<AStorage> manualStorage;

  void OnFrame() override;

 private:
  void Spawn() const;
  float time_ = 0;
};
