#include "workshop/ConstructionStorageGroup.h"

#include "engine/reflect/Describe.h"
#include "factory/logistics/AStackStorage.h"
#include "workshop/ConstructionSection.h"

DESCRIBE(ConstructionStorageGroup) {}

ConstructionSection* ConstructionStorageGroup::ConstructionSection() const {
  return ElbrinExtra::ObjectExtensions::AutoGetParentAndCache(this, section_, true);
}
void ConstructionStorageGroup::OnStoragePush(IPackage* package) {
  if (ConstructionSection()) ConstructionSection()->OnPackageStored(*package);
}
void ConstructionStorageGroup::OnEnable() {
  for (const auto& storage : Storages()) {
    storage->OnStackPush.Set<&ConstructionStorageGroup::OnStoragePush>(this);
  }
}
void ConstructionStorageGroup::OnDisable() {
  for (const auto& storage : Storages()) {
    if (storage) storage->OnStackPush.Remove<&ConstructionStorageGroup::OnStoragePush>(this);
  }
}
