#pragma once
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra {

/// It is active, or will be as soon as all above it have woken: they do so first.
inline bool IsMeantToBeActive(const engine::SceneObject& object) {
  return object.ActiveSelf() && (!object.Parent() || IsMeantToBeActive(*object.Parent()));
}

}  // namespace ElbrinExtra
