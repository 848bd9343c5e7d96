#include "app/world/WorldAppearance.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Material.h"
#include "utility/core/MathUtils.h"

DESCRIBE(WorldAppearance) { type.Field<&WorldAppearance::wallMaterials>("wallMaterials"); }

std::int32_t WorldAppearance::GetVariant(std::int32_t i) { return std::clamp(i, 0, 12); }

void WorldAppearance::RefreshWallMaterial() {
  SetWallMaterial(WorldData() ? WorldData()->PrestigeIndex() : 0);
}

void WorldAppearance::SetWallMaterial(std::int32_t i) {
  constexpr int kTiles = 4;
  const glm::vec2 tile = ElbrinExtra::MathUtils::IndexToCoords(GetVariant(i), kTiles);
  for (const auto& material : wallMaterials) {
    if (material) material->SetTextureOffset(tile * glm::vec2(1, -1) / float{kTiles});
  }
}
