#include "factory/logistics/CommonStorage.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/APackage.h"
#include "factory/logistics/PackageData.h"
#include "factory/logistics/PackageDataFactory.h"
#include "factory/logistics/PackageFactory.h"
#include "factory/logistics/StackCalculator.h"
#include "factory/logistics/StackStorageData.h"

DESCRIBE(CommonStorage) {
  type.Field<&CommonStorage::boxStackBaseCount>("boxStackBaseCount");
  type.Field<&CommonStorage::packageSize>("packageSize");
}
DESCRIBE(SelfSpawningStorage) { type.Field<&SelfSpawningStorage::initialCount>("initialCount"); }

glm::vec3 CommonStorage::CalcPkgPosition(std::int32_t index, bool world) const {
  if (index < 0) index = static_cast<std::int32_t>(Pile().size());
  const glm::vec2 cell = StackCalculator::BoxPosition(std::max(1, boxStackBaseCount), index);
  const glm::vec3 offset{cell.x * packageSize.x, (cell.y + 0.5f) * packageSize.y, 0};
  return world ? PlaceAt(offset).Position() : offset;
}

LocationData CommonStorage::GetPackageWorldLocation(std::size_t index) const {
  return PlaceAt(CalcPkgPosition(static_cast<std::int32_t>(index), false));
}

float CommonStorage::Height() const {
  const std::size_t perRow = static_cast<std::size_t>(std::max(1, boxStackBaseCount));
  return static_cast<float>((Pile().size() + perRow - 1) / perRow) * packageSize.y;
}

void SelfSpawningStorage::OnStart() {
  ownData_ = engine::Make<StackStorageData>();
  Setup(ownData_.get());
  for (int i = 0; i < initialCount; ++i) {
    const auto record = PackageDataFactory::Create<PackageData>();
    record->SetViewType(&engine::TypeOf<Log>());
    if (IPackage* package = PackageFactory::CreatePackage(record)) Push(*package);
  }
  Sort();
}
