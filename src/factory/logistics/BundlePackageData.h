#pragma once
#include <memory>
#include <vector>

#include "factory/logistics/PackageData.h"

/// Goods that are tied together. It is worth what they are worth.
class BundlePackageData : public APackageData {
 public:
  using Records = std::vector<std::shared_ptr<APackageData>>;

  const Records& Packages() const { return packages_; }
  /// In the place of those before, which end.
  void SetPackages(const std::vector<std::shared_ptr<IPackageData>>& records);
  void EmptyBundle();

  SecuredDouble Value() const override;
  void DisposeData() override;
  std::string Key() const override { return "BundlePackageData"; }
  /// Once it was disposed, what it held at that moment.
  void SavePersistentData(Corvane::PersistentData& data) override;
  void LoadPersistentData(Corvane::PersistentData& data) override;

 private:
  Records packages_, disposedPackages_;
};
