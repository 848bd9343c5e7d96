#pragma once
#include "engine/render/VolumeRenderer.h"
#include "utility/lights/VolumeLights.h"

namespace engine {
class Lamp;
}

namespace ElbrinExtra {

/// Shows the light in the air around a lamp, in its colour, as long as that shines. It is worked out when it
/// is first seen.
class VolumeLightRenderer : public engine::VolumeRenderer {
  DESCRIBED(VolumeLightRenderer, engine::VolumeRenderer)
 public:
  engine::Ref<VolumeLights> lights;
  engine::Ref<engine::Lamp> lamp;  // by default the first on its object or above it
  float strength = 0.1f;           // how much a metre of the brightest air adds

  engine::Bounds WorldBounds() const override;

 protected:
  void AddTo(engine::DrawList& list) override;
};

}  // namespace ElbrinExtra
