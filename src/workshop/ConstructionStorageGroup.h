#pragma once
#include "factory/machines/StackStorageGroup.h"

class ConstructionSection;
class IPackage;

/// The workshop's storages in the scene. What is put there belongs to the workshop.
class ConstructionStorageGroup : public StackStorageGroup {
  DESCRIBED(ConstructionStorageGroup, StackStorageGroup)

 public:
  ::ConstructionSection* ConstructionSection() const;
  void OnStoragePush(IPackage* package);

  void OnEnable() override;
  void OnDisable() override;

 private:
  mutable engine::Ref<::ConstructionSection> section_;
};
