#include "factory/logistics/StrappedStorage.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/StoragePushLocation.h"

DESCRIBE(StrappedStorage) {
  type.Field<&StrappedStorage::packs>("packs");
  type.Field<&StrappedStorage::packCount>("packCount");
  type.Field<&StrappedStorage::packHeight>("packHeight");
}

LocationData StrappedStorage::GetPackageWorldLocation(std::size_t index) const {
  const auto perPack = static_cast<std::size_t>(packCount);
  const engine::SceneObject& pack = *packs[std::min(index / perPack, packs.size() - 1)];
  const auto place = static_cast<std::int32_t>(index % perPack);
  return PlaceAt(pack.LocalPosition() + CalcPkgPosition(place, false));
}

float StrappedStorage::Height() const {
  float height = 0;
  for (std::size_t i = 0; i < packs.size() && i * static_cast<std::size_t>(packCount) < Pile().size(); ++i) {
    height = std::max(height, packs[i]->LocalPosition().y + packHeight);
  }
  return height;
}

void StrappedStorage::OnFrame() {
  CommonStorage::OnFrame();
  std::size_t lying = Pile().size();
  while (lying > 0 && IsFlying(*Pile()[lying - 1])) --lying;
  for (std::size_t i = 0; i < packs.size(); ++i) {
    packs[i]->SetActive((i + 1) * static_cast<std::size_t>(packCount) <= lying);
  }
}
