#include "factory/logistics/StorageRuler.h"

#include "engine/reflect/Describe.h"
#include "engine/render/LineRenderer.h"
#include "factory/logistics/AStorage.h"
#include "utility/runtime/ObjectExtensions.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(StorageRuler) {
  type.Field<&StorageRuler::customStorage>("customStorage");
  type.Field<&StorageRuler::positioner>("positioner");
  type.Field<&StorageRuler::pkgCostRange>("pkgCostRange");
  type.Field<&StorageRuler::pkgHeightRange>("pkgHeightRange");
  type.Field<&StorageRuler::storageYSpacing>("storageYSpacing");
}

AStorage* StorageRuler::Storage() const {
  return customStorage ? customStorage.Get() : AutoGetParentAndCache(this, parentStorage_, true);
}

void StorageRuler::OnEnable() {
  if (AStorage* storage = Storage()) storage->OnChanged.Set<&StorageRuler::Refresh>(this);
  Refresh();
}
void StorageRuler::OnDisable() {
  if (AStorage* storage = Storage()) storage->OnChanged.Remove<&StorageRuler::Refresh>(this);
}

float StorageRuler::Height() const {
  const AStorage* storage = Storage();
  const IStorageData* data = storage ? storage->Data() : nullptr;
  if (!data) return 0;
  const float perColumn = data->Capacity() / static_cast<float>(std::max(storage->MaxBaseRowCount(), 1));
  const auto pile = [&](float cost, float height) {
    const float layers = perColumn / cost;
    return height * layers + std::max(layers - 1, 0.0f) * storageYSpacing;
  };
  return (pile(pkgCostRange.Max(), pkgHeightRange.Max()) + pile(pkgCostRange.Min(), pkgHeightRange.Min())) /
         2;
}

void StorageRuler::Refresh() {
  if (!Storage()) return;
  const float height = Height();
  if (engine::LineRenderer* line = AutoGetAndCache(this, line_, true)) {
    line->inWorld = false;
    line->points = {{0, 0, 0}, {0, height, 0}};
  }
  if (!positioner) return;
  const glm::vec3 place = positioner->LocalPosition();
  positioner->SetLocalPosition({place.x, height, place.z});
}
