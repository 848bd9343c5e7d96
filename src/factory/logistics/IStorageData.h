#pragma once
#include <memory>
#include <vector>

class IPackageData;
using PackageDatas = std::vector<std::shared_ptr<IPackageData>>;

/// What a storage holds.
class IStorageData {
 public:
  virtual ~IStorageData() = default;
  virtual const PackageDatas& Packages() const = 0;
};
