#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// Two places of a blade.
class BladePositioner : public engine::Component {
  DESCRIBED(BladePositioner, engine::Component)

 public:
  engine::Ref<engine::Transform> pos1, pos2;
};
