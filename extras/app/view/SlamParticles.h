#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace FX {

/// What flies up on both sides of something heavy that has come down.
class SlamParticles : public engine::Component {
  DESCRIBED(SlamParticles, engine::Component)

 public:
  engine::Ref<engine::Transform> left, right;
  float spacing = 0;  // between them

  void SetSpacing(float newSpacing);

  void OnStart() override { SetSpacing(spacing); }
};

}  // namespace FX
