#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/SceneObject.h"

/// Two places of a blade.
class BladePositioner : public engine::Component {
  DESCRIBED(BladePositioner, engine::Component)

 public:
  engine::Ref<engine::Transform> pos1, pos2;
  engine::Transform* Pos1() const { return pos1.Get(); }
  engine::Transform* Pos2() const { return pos2.Get(); }
};
