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
  /// In metres.
  virtual float Height() const;

 protected:
  /// From the foot of a pile to its package with that number, counted from the bottom.
  glm::vec3 OffsetOf(std::size_t index) const;
  LocationData GetPackageWorldLocation(std::size_t index) const override;
};

/// Fills itself with logs when it wakes.
class SelfSpawningStorage : public CommonStorage {
  DESCRIBED(SelfSpawningStorage, CommonStorage)

 public:
  std::int32_t initialCount = 10;
  void OnStart() override;

 private:
  std::shared_ptr<StackStorageData> ownData_;
};
