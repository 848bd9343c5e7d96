#pragma once
#include "factory/logistics/IStorageData.h"

/// Records of goods on top of each other, with the sums that are asked for all the time.
class PackageStack {
 public:
  PackageDatas TopFirst() const { return {packages_.rbegin(), packages_.rend()}; }
  const PackageDatas& BottomFirst() const { return packages_; }
  bool IsEmpty() const { return packages_.empty(); }
  float Volume() const { return static_cast<float>(volume_); }
  double AverageBaseValue() const;

  void Push(std::shared_ptr<IPackageData> package);
  std::shared_ptr<IPackageData> Pop();         // null when it is empty
  std::shared_ptr<IPackageData> Peek() const;  // the same
  /// The first one at the bottom. Those before live on.
  void Replace(PackageDatas packages);
  /// All end.
  void Dispose();
  /// The records themselves have changed.
  void Recount();

 private:
  PackageDatas packages_;
  double volume_ = 0, values_ = 0;
};
