#pragma once
#include "engine/content/Asset.h"
#include "factory/logistics/IStorageData.h"

class StorageParameters;

/// The goods of one pile.
class StackStorageData : public engine::Asset, public IStorageData {
  DESCRIBED(StackStorageData, engine::Asset)

 public:
  engine::Ref<StorageParameters> parameters;

  const PackageDatas& Packages() const override { return packages_; }
  /// Puts others in the place of all that it holds. Nobody is told.
  void ReplaceDataSilent(PackageDatas packages);
  void Setup();
  void TearDown();

 private:
  void UpdateParameters();
  PackageDatas packages_;
};
