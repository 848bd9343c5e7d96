#include "factory/logistics/CommonStorage.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/StackCalculator.h"
#include "factory/logistics/StackStorageData.h"

DESCRIBE(CommonStorage) {
  type.Field<&CommonStorage::boxStackBaseCount>("boxStackBaseCount");
  type.Field<&CommonStorage::packageSize>("packageSize");
}
DESCRIBE(SelfSpawningStorage) { type.Field<&SelfSpawningStorage::initialCount>("initialCount"); }

LocationData CommonStorage::GetPackageWorldLocation(std::size_t index) const {
  const glm::vec2 cell =
      StackCalculator::BoxPosition(std::max(1, boxStackBaseCount), static_cast<int>(index));
  return PlaceAt({cell.x * packageSize.x, (cell.y + 0.5f) * packageSize.y, 0});
}

void SelfSpawningStorage::OnWake() {
  ownData_ = engine::Make<StackStorageData>();
  Setup(ownData_.get());
  for (int i = 0; i < initialCount; ++i) {
    const auto record = engine::Make<PackageData>();
    record->SetViewType(&engine::TypeOf<Log>());
    if (IPackage* package = PackageFactory::CreatePackage(record)) Push(*package);
  }
  Sort();
}
