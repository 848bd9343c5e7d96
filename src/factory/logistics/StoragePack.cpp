#include "factory/logistics/StoragePack.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/logistics/IStorage.h"

DESCRIBE(StoragePack) {
  type.Field<&StoragePack::includeInactiveChilds>("includeInactiveChilds");
  type.Field<&StoragePack::excludeInactives>("excludeInactives");
  type.Field<&StoragePack::objects>("objects");
}

IStorage* ChooseStorage(const std::vector<IStorage*>& storages, StorageAction action) {
  IStorage* best = nullptr;
  for (IStorage* storage : storages) {
    if (!storage->CanRequest(action)) continue;
    const bool isBetter = !best || (action == StorageAction::Pop ? storage->NetCount() > best->NetCount()
                                                                 : storage->NetCount() < best->NetCount());
    if (isBetter) best = storage;
  }
  return best;
}

namespace {

std::vector<IStorage*> FindStorages(engine::Object* object, bool includeInactive) {
  if (auto* storage = dynamic_cast<IStorage*>(object)) return {storage};
  if (const auto* component = dynamic_cast<engine::Component*>(object)) {
    return component->Owner().GetAll<IStorage>();
  }
  const auto* scene = dynamic_cast<engine::SceneObject*>(object);
  return scene ? scene->GetAllInChildren<IStorage>(includeInactive) : std::vector<IStorage*>();
}

}  // namespace

/// Storages are switched on and off all the time.
std::vector<IStorage*> StoragePack::Present(const List& storages) const {
  std::vector<IStorage*> present;
  for (const auto& storage : storages) {
    const auto* component = excludeInactives ? dynamic_cast<engine::Component*>(storage.Get()) : nullptr;
    if (storage && !(component && !component->IsActiveAndEnabled())) present.push_back(storage.Get());
  }
  return present;
}

std::vector<IStorage*> StoragePack::StaticStorages() const {
  if (!std::exchange(isSearched_, true)) {
    staticStorages_.clear();
    for (const auto& object : objects) {
      for (IStorage* storage : FindStorages(object.Get(), includeInactiveChilds)) {
        staticStorages_.emplace_back(storage);
      }
    }
  }
  return Present(staticStorages_);
}

std::vector<IStorage*> StoragePack::DynamicStorages() const {
  std::vector<IStorage*> storages;
  for (const auto& storage : dynamicStorages_) {
    if (storage) storages.push_back(storage.Get());
  }
  return storages;
}

std::vector<IStorage*> StoragePack::Storages() const {
  std::vector<IStorage*> storages = StaticStorages();
  const std::vector<IStorage*> added = DynamicStorages();
  storages.insert(storages.end(), added.begin(), added.end());
  return storages;
}

bool StoragePack::AddStorage(IStorage& storage) {
  const engine::Ref<IStorage> added = &storage;
  if (std::find(dynamicStorages_.begin(), dynamicStorages_.end(), added) != dynamicStorages_.end()) {
    return false;
  }
  dynamicStorages_.push_back(added);
  return true;
}

bool StoragePack::RemoveStorage(const IStorage& storage) {
  return std::erase_if(dynamicStorages_, [&storage](const auto& one) { return one.Get() == &storage; }) > 0;
}

void StoragePack::ResetAllStorages() {
  ResetStaticStorages();
  dynamicStorages_.clear();
}

std::vector<IStorage*> StoragesOf(const engine::Ref<StoragePack>& pack) {
  return pack ? pack->Storages() : std::vector<IStorage*>();
}
