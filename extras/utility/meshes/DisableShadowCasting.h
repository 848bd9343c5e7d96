#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace ElbrinExtra::Shadows {

/// Nothing from its object downwards casts a shadow.
class DisableShadowCasting : public engine::Component {
  DESCRIBED(DisableShadowCasting, engine::Component)

 public:
  bool disableShadowReceiving = false;  // nor gets one

  void DoDisable();

  void OnWake() override { DoDisable(); }
};

/// Marks an object.
class ShadowMeshDrawAgent : public engine::Component {
  DESCRIBED(ShadowMeshDrawAgent, engine::Component)
};

}  // namespace ElbrinExtra::Shadows
