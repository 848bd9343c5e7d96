#include "factory/logistics/DynamicHeightStorage.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"

DESCRIBE(DynamicHeightStorage) {
  type.Field<&DynamicHeightStorage::baseCount>("baseCount");
  type.Field<&DynamicHeightStorage::spacingX>("spacingX");
  type.Field<&DynamicHeightStorage::spacingY>("spacingY");
}

std::size_t DynamicHeightStorage::ColumnCount() const {
  return static_cast<std::size_t>(std::max(1, baseCount));
}

float DynamicHeightStorage::HeightBelow(std::size_t index) const {
  float height = 0;
  for (std::size_t i = index % ColumnCount(); i < std::min(index, Pile().size()); i += ColumnCount()) {
    height += Pile()[i]->Size().y + spacingY;
  }
  return height;
}

std::vector<float> DynamicHeightStorage::GetHeights() const {
  std::vector<float> heights(ColumnCount());
  for (std::size_t i = 0; i < Pile().size(); ++i)
    heights[i % ColumnCount()] += Pile()[i]->Size().y + spacingY;
  return heights;
}

LocationData DynamicHeightStorage::GetPackageWorldLocation(std::size_t index) const {
  const float column = static_cast<float>(index % ColumnCount()) - static_cast<float>(ColumnCount() - 1) / 2;
  return PlaceAt({column * spacingX, HeightBelow(index), 0});
}

StoragePushLocation DynamicHeightStorage::NextPlace() const {
  StoragePushLocation place = AStackStorage::NextPlace();
  place.isFoot = true;
  return place;
}

void DynamicHeightStorage::Sort() {
  AStackStorage::Sort();
  isUnsettled_ = false;
  for (IPackage* package : Pile()) {
    if (IsFlying(*package)) {
      isUnsettled_ = true;
    } else {
      engine::SceneObject& object = package->Transform();
      object.SetPosition(object.Position() + Parent().Up() * (package->Size().y / 2));
    }
  }
  InvokeChangedForce();
}

void DynamicHeightStorage::OnFrame() {
  AStackStorage::OnFrame();
  if (isUnsettled_) Sort();
}

void DynamicHeightStorage::Push(IPackage& package) {
  if (!IsFlying(package)) {
    glm::vec3 place = package.Transform().Position();
    place.y = GetPackageWorldLocation(Pile().size()).Position().y + package.Size().y / 2;
    package.Transform().SetPosition(place);
  }
  AStackStorage::Push(package);
}

void DynamicHeightStorage::Request(const std::shared_ptr<StorageRequest>& request) {
  if (request->action == StorageAction::Push) {
    request->onRequestCompleted.Set<&DynamicHeightStorage::OnPushCompleted>(this);
  }
  AStackStorage::Request(request);
}

void DynamicHeightStorage::OnPushCompleted() {
  Sort();
  InvokeChanged();
}
