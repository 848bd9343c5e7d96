#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "factory/logistics/PackageStack.h"
#include "services/persistence/IDataPersistent.h"

/// A pile of goods that belongs to a scene object, for what comes and goes with it.
class StackStorageDataMono : public engine::Component,
                             public virtual IStorageData,
                             public Corvane::IDataPersistent {
  DESCRIBED(StackStorageDataMono, engine::Component)

 public:
  float capacity = 10;

  PackageDatas Packages() const override { return stack_.TopFirst(); }
  float Count() const override { return IStorageDataExt::PkgCountByVolume(this); }
  float Capacity() const override { return capacity; }
  void SetCapacity(float c) { capacity = c; }
  void Push(std::shared_ptr<IPackageData> package) override;
  std::shared_ptr<IPackageData> Pop() override;
  std::shared_ptr<IPackageData> Peek() const override { return stack_.Peek(); }
  void Clear() override { stack_.Dispose(); }

  std::string Key() const override { return "StackStorageDataMono"; }
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  PackageStack stack_;
};
