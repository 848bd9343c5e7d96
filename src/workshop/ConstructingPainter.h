#pragma once
#include <vector>

#include "workshop/AConstructingSub.h"

/// Follows how far something is built, from 0 to 1.
class IConstructingBehaviour {
 public:
  virtual void SetConstructing(float progress) = 0;

 protected:
  ~IConstructingBehaviour() = default;
};

/// What it names is painted while it is active, and raw wood before and after.
class ConstructingPainter : public AConstructingSub, public IConstructingBehaviour {
  DESCRIBED(ConstructingPainter, AConstructingSub)

 public:
  std::vector<engine::Ref<engine::SceneObject>> targets;  // with all below them
  bool targetSelf = false;

  void SetPainted(float painted) const;
  void SetConstructing(float progress) override { SetPainted(progress); }

  void OnConstructionSet() override {}
  void OnEnable() override { SetPainted(1); }
  void OnDisable() override { SetPainted(0); }
};
