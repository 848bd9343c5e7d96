#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"
#include "utility/core/Ranges.h"

class AStorage;
namespace engine {
class LineRenderer;
}

/// Shows how high a pile will be when it is full, with a line up from its object and a marker at that height.
class StorageRuler : public engine::Component {
  DESCRIBED(StorageRuler, engine::Component)

 public:
  engine::Ref<AStorage> customStorage;  // without one, the nearest on the object or above it
  engine::Ref<engine::Transform> positioner;
  // The volume of the smallest and the largest goods that come here, and how high those are.
  ElbrinExtra::RangeFloat pkgCostRange{0.25f, 1}, pkgHeightRange{0.375f, 1.7f};
  float storageYSpacing = 0.15f;  // between layers

  /// Halfway between a pile of the largest and one of the smallest.
  float Height() const;
  void Refresh();

  void OnEnable() override;
  void OnDisable() override;

 private:
  AStorage* Storage() const;

  mutable engine::Ref<AStorage> parentStorage_;
  engine::Ref<engine::LineRenderer> line_;
};
