#pragma once
#include "factory/logistics/CommonStorage.h"

/// Goods in packs: one after the other is filled, and strapped once it is full. What no longer finds room
/// lies in the last one.
class StrappedStorage : public CommonStorage {
  DESCRIBED(StrappedStorage, CommonStorage)

 public:
  std::vector<engine::Ref<engine::SceneObject>> packs;  // below it, at the foot of each; seen once it is full
  std::int32_t packCount = 12;                          // goods in each
  float packHeight = 0.6f;

  float Height() const override;
  void OnFrame() override;

 protected:
  LocationData GetPackageWorldLocation(std::size_t index) const override;
};
