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
  /// The place of the package with that number, counted from the bottom, or of the next one when it is below
  /// 0: in the world, or from the foot of the pile.
  glm::vec3 CalcPkgPosition(std::int32_t index, bool world) const;

 protected:
  LocationData GetPackageWorldLocation(std::size_t index) const override;
};

/// Fills itself with logs when it starts.
class SelfSpawningStorage : public CommonStorage {
  DESCRIBED(SelfSpawningStorage, CommonStorage)

 public:
  std::int32_t initialCount = 10;
  void OnStart() override;

 private:
  std::shared_ptr<StackStorageData> ownData_;
};
