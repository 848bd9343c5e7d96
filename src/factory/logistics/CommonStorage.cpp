#include "factory/logistics/CommonStorage.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"

DESCRIBE(CommonStorage) {
  type.Field<&CommonStorage::boxStackBaseCount>("boxStackBaseCount");
  type.Field<&CommonStorage::packageSize>("packageSize");
}
DESCRIBE(DynamicHeightStorage) {
  type.Field<&DynamicHeightStorage::baseCount>("baseCount");
  type.Field<&DynamicHeightStorage::spacingX>("spacingX");
  type.Field<&DynamicHeightStorage::spacingY>("spacingY");
}
DESCRIBE(QuickStackStorage) {}

namespace {

/// How far a column lies from the middle of so many.
float ColumnOffset(std::size_t column, std::size_t columns) {
  return static_cast<float>(column) - static_cast<float>(columns - 1) / 2;
}
StoragePushLocation PlaceIn(engine::SceneObject& parent, glm::vec3 offset) {
  return {&parent, parent.Position() + parent.Rotation() * offset, parent.Rotation()};
}

}  // namespace

StoragePushLocation CommonStorage::GetPackageWorldLocation(std::size_t index) const {
  const auto columns = static_cast<std::size_t>(std::max(1, boxStackBaseCount));
  const float row = static_cast<float>(index / columns) + 0.5f;
  return PlaceIn(Parent(), {ColumnOffset(index % columns, columns) * packageSize.x, row * packageSize.y, 0});
}

StoragePushLocation DynamicHeightStorage::GetPackageWorldLocation(std::size_t index) const {
  const auto columns = static_cast<std::size_t>(std::max(1, baseCount));
  const std::size_t column = index % columns;
  float height = 0;
  for (std::size_t i = column; i < std::min(index, Pile().size()); i += columns) {
    height += Pile()[i]->Size().y + spacingY;
  }
  if (index < Pile().size()) height += Pile()[index]->Size().y / 2;
  return PlaceIn(Parent(), {ColumnOffset(column, columns) * spacingX, height, 0});
}

StoragePushLocation QuickStackStorage::GetPackageWorldLocation(std::size_t /*index*/) const {
  return PlaceIn(Owner(), {});
}
