#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Reaches from its own object to another one, however far that is: what it shows is one metre long.
class CraneArm : public engine::Component {
  DESCRIBED(CraneArm, engine::Component)

 public:
  engine::Ref<engine::SceneObject> target;

  void OnLate() override;
};
