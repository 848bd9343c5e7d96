#pragma once
#include "engine/reflect/Type.h"
#include "engine/render/Camera.h"

namespace ElbrinExtra::PostProcessing {

/// Shows the finished picture of the camera on its object through a material, while it is on.
class CameraPostProcess : public engine::Component {
  DESCRIBED(CameraPostProcess, engine::Component)
 public:
  bool isOn = false;
  engine::Ref<engine::Material> material;

  void OnLate() override { Apply(isOn ? material : nullptr); }
  void OnDisable() override { Apply(nullptr); }

 private:
  void Apply(const engine::Ref<engine::Material>& effect);

  engine::Ref<engine::Material> shown_;
};

}  // namespace ElbrinExtra::PostProcessing
