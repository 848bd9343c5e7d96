#pragma once
#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// A part of a world that cameras may show.
class WorldBoundsComponent : public engine::Component {
  DESCRIBED(WorldBoundsComponent, engine::Component)

 public:
  engine::Bounds bounds;  // in the world's space
  bool isForFirstPerson = false;

  const engine::Bounds& Bounds() const { return bounds; }
  bool IsForFirstPerson() const { return isForFirstPerson; }
};
