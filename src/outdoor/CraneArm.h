#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Reaches from its own object to another one, however far that goes: what it shows is one metre long, forwards.
class CraneArm : public engine::Component {
  DESCRIBED(CraneArm, engine::Component)

 public:
  engine::Ref<engine::SceneObject> target;

  void OnLate() override;
};
