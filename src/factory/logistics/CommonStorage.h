#pragma once
#include "factory/logistics/AStackStorage.h"

/// Packages side by side in rows, one row on top of the other.
class CommonStorage : public AStackStorage {
  DESCRIBED(CommonStorage, AStackStorage)

 public:
  std::int32_t boxStackBaseCount = 5;  // packages in a row
  glm::vec2 packageSize{1};

 protected:
  StoragePushLocation GetPackageWorldLocation(std::size_t index) const override;
};

/// Packages in columns, each as high as what lies in it.
class DynamicHeightStorage : public AStackStorage {
  DESCRIBED(DynamicHeightStorage, AStackStorage)

 public:
  std::int32_t baseCount = 3;  // columns
  float spacingX = 3, spacingY = 0.1f;

 protected:
  StoragePushLocation GetPackageWorldLocation(std::size_t index) const override;
};

/// All packages at one place, as in somebody's hands.
class QuickStackStorage : public AStackStorage {
  DESCRIBED(QuickStackStorage, AStackStorage)

 protected:
  StoragePushLocation GetPackageWorldLocation(std::size_t index) const override;
};
