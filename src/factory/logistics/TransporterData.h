#pragma once
#include "factory/logistics/ITransporter.h"
#include "factory/logistics/StackStorageData.h"
#include "factory/logistics/StackStorageDataMono.h"

/// The load of a transporter. It is not saved.
class TransporterData : public engine::Asset, public ITransporterData {
  DESCRIBED(TransporterData, engine::Asset)

 public:
  float capacity = 10;
  engine::Ref<IStorageData> Src, Dst;

  PackageDatas Packages() const override { return stack_.TopFirst(); }
  float Count() const override { return IStorageDataExt::PkgCountByVolume(this); }
  float Capacity() const override { return capacity; }
  /// Goods of an unknown make are not taken.
  void Push(std::shared_ptr<IPackageData> package) override;
  std::shared_ptr<IPackageData> Pop() override;
  std::shared_ptr<IPackageData> Peek() const override { return stack_.Peek(); }
  void Clear() override { stack_.Dispose(); }

 private:
  PackageStack stack_;
};

/// The data of a storage as a load.
class SimpleTransporterData : public StackStorageData, public ITransporterData {
  DESCRIBED(SimpleTransporterData, StackStorageData)
};
class SimpleTransporterDataMono : public StackStorageDataMono, public ITransporterData {
  DESCRIBED(SimpleTransporterDataMono, StackStorageDataMono)
};
