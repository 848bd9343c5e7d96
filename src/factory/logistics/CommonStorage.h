#pragma once
#include "factory/logistics/AStackStorage.h"

class StackStorageData;

/// Packages side by side in rows, one row on top of the other.
class CommonStorage : public AStackStorage {
  DESCRIBED(CommonStorage, AStackStorage)

 public:
  std::int32_t boxStackBaseCount = 5;  // packages in a row
  glm::vec2 packageSize{1};

  std::int32_t MaxBaseRowCount() const override { return boxStackBaseCount; }
  std::int32_t CurrentBaseRowCount() const override { return PackagesUpTo(boxStackBaseCount); }

 protected:
  LocationData GetPackageWorldLocation(std::size_t index) const override;
};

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

 private:
  std::size_t ColumnCount() const;
  float HeightBelow(std::size_t index) const;
  void OnPushCompleted();
  bool isUnsettled_ = false;  // some were still in the air
};

/// All packages at one place, as in somebody's hands.
class QuickStackStorage : public AStackStorage {
  DESCRIBED(QuickStackStorage, AStackStorage)

 public:
  std::int32_t MaxBaseRowCount() const override { return 1; }
  std::int32_t CurrentBaseRowCount() const override { return 1; }

 protected:
  LocationData GetPackageWorldLocation(std::size_t /*index*/) const override { return LocationData(Owner()); }
};

/// Fills itself with logs when it wakes.
class SelfSpawningStorage : public CommonStorage {
  DESCRIBED(SelfSpawningStorage, CommonStorage)

 public:
  std::int32_t initialCount = 10;
  void OnWake() override;

 private:
  std::shared_ptr<StackStorageData> ownData_;
};
