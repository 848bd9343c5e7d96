#include "factory/logistics/BundlePackageData.h"

#include "factory/logistics/PackageDataFactory.h"

void BundlePackageData::SetPackages(const std::vector<std::shared_ptr<IPackageData>>& records) {
  EmptyBundle();
  for (const auto& record : records) {
    if (auto package = std::dynamic_pointer_cast<APackageData>(record))
      packages_.push_back(std::move(package));
  }
}

void BundlePackageData::EmptyBundle() {
  for (const auto& package : std::exchange(packages_, {})) package->DisposeData();
}

SecuredDouble BundlePackageData::Value() const {
  double sum = 0;
  for (const auto& package : packages_) sum += package->Value();
  return sum;
}

void BundlePackageData::DisposeData() {
  if (!IsAlive()) return;  // what it held is known already
  disposedPackages_ = packages_;
  EmptyBundle();
  APackageData::DisposeData();
}

void BundlePackageData::SavePersistentData(Corvane::PersistentData& data) {
  APackageData::SavePersistentData(data);
  PackageDataFactory::SaveList(data, "packages", IsAlive() ? packages_ : disposedPackages_);
}

void BundlePackageData::LoadPersistentData(Corvane::PersistentData& data) {
  APackageData::LoadPersistentData(data);
  packages_.clear();
  for (const auto& record : PackageDataFactory::LoadList(data, "packages")) {
    packages_.push_back(std::dynamic_pointer_cast<APackageData>(record));
  }
}
