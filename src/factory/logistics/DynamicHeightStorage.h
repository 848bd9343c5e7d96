#pragma once
#include "factory/logistics/AStackStorage.h"

/// Packages in columns, each as high as what lies in it.
class DynamicHeightStorage : public AStackStorage {
  DESCRIBED(DynamicHeightStorage, AStackStorage)

 public:
  std::int32_t baseCount = 3;  // columns
  float spacingX = 3, spacingY = 0.1f;

  std::int32_t MaxBaseRowCount() const override { return baseCount; }
  std::int32_t CurrentBaseRowCount() const override { return PackagesUpTo(baseCount); }
  /// Of the columns.
  std::vector<float> GetHeights() const;
  void Sort() override;
  void Push(IPackage& package) override;
  void Request(const std::shared_ptr<StorageRequest>& request) override;

  void OnFrame() override;

 protected:
  /// The foot of the package, not its middle.
  LocationData GetPackageWorldLocation(std::size_t index) const override;
  StoragePushLocation NextPlace() const override;

 private:
  std::size_t ColumnCount() const;
  float HeightBelow(std::size_t index) const;
  void OnPushCompleted();
  bool isUnsettled_ = false;  // some were still in the air
};
