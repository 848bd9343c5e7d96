#pragma once
#include <vector>

#include "app/life/WorldSub.h"
#include "engine/reflect/Type.h"

namespace engine {
class Material;
}

/// Gives the walls of a world the look of its level of prestige. The picture of their materials has 4 x 4
/// tiles, row after row from the upper left one; walls show the first, and this moves them to another.
class WorldAppearance : public WorldSub {
  DESCRIBED(WorldAppearance, engine::Component)

 public:
  std::vector<engine::Ref<engine::Material>> wallMaterials;

  /// There are 13 looks: higher levels keep the last one.
  static std::int32_t GetVariant(std::int32_t i);
  void RefreshWallMaterial();
  void ResetWallMaterial() { SetWallMaterial(0); }
  void SetWallMaterial(std::int32_t i);

  void OnEnable() override { RefreshWallMaterial(); }
  void OnDisable() override { ResetWallMaterial(); }
};
