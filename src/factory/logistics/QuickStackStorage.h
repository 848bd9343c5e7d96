#pragma once
#include "factory/logistics/AStackStorage.h"

/// All packages at one place, as in somebody's hands.
class QuickStackStorage : public AStackStorage {
  DESCRIBED(QuickStackStorage, AStackStorage)

 public:
  std::int32_t MaxBaseRowCount() const override { return 1; }
  std::int32_t CurrentBaseRowCount() const override { return 1; }

 protected:
  LocationData GetPackageWorldLocation(std::size_t /*index*/) const override { return LocationData(Owner()); }
};
