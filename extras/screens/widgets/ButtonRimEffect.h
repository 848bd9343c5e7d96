#pragma once
#include <memory>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra::Pathing {
class ProcessedLinearPath;
}

/// Things that run around the border of its rectangle.
class ButtonRimEffect : public engine::Component {
  DESCRIBED(ButtonRimEffect, engine::Component)

 public:
  struct Runner {
    DESCRIBED(Runner)
    engine::Ref<engine::SceneObject> target;
    float startNormPos = 0;  // in rounds
  };

  float runSpeed = 0.75f;
  bool normalizedSpeed = true;  // in rounds, not units, per second
  std::vector<Runner> runners;

  ButtonRimEffect();
  ~ButtonRimEffect() override;
  /// The closed way around the border; null until it was enabled.
  const ElbrinExtra::Pathing::ProcessedLinearPath* RimPath() const { return rim_.get(); }
  float RunPosition() const { return runPosition_; }

  void OnEnable() override;
  void OnFrame() override;

 private:
  void MeasureRim();

  std::unique_ptr<ElbrinExtra::Pathing::ProcessedLinearPath> rim_;
  float runPosition_ = 0;
};
