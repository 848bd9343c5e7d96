#pragma once
#include <optional>

#include "engine/scene/SceneObject.h"
#include "utility/core/Axis.h"

namespace ElbrinExtra {

/// Spins a wheel by the way that it makes. The axes are single ones, in the frame of the wheel's parent.
class VehicleWheel : public engine::Component {
  DESCRIBED(VehicleWheel, engine::Component)

 public:
  float radius = 1;  // 0: it does not spin
  float mult = 1;    // -1: it spins the other way
  Axis axes = Axis::Z;
  Axis fwAxes = Axis::X;  // where the vehicle's front is

  bool Spinning() const { return spinning_; }
  void SetSpinning(bool spinning) { spinning_ = spinning; }

  void OnFrame() override;
  void OnDisable() override { lastPos_.reset(); }

 private:
  bool spinning_ = true;
  std::optional<glm::vec3> lastPos_;
};

}  // namespace ElbrinExtra
