#pragma once
#include <vector>

#include "app/assets/AssetSelector.h"
#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

/// Puts up what belongs to the level of prestige that the world has reached, such as a larger gate.
class FactoryBasedVariant : public WorldSub {
  DESCRIBED(FactoryBasedVariant, engine::Component)

 public:
  struct VariantConfig {
    DESCRIBED(VariantConfig)

    engine::Ref<engine::SceneObject> original;  // unless the selector leads to one that is loaded
    AssetSelector templateSelector;
    std::int32_t factoryIndex = 0;  // the first level that it is for

    const engine::SceneObject* GetTemplate() const;
  };

  std::vector<VariantConfig> variants;
  bool clearAllBeforeSpawn = false;  // the children go first: it spawns more than once

  void ResetVariant();
  void SetVariant(std::int32_t i);

  void OnWake() override { ResetVariant(); }
  void OnWorldInitCompleted() override { ResetVariant(); }
};
