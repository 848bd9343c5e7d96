#pragma once
#include <vector>

#include "engine/render/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "utility/core/Math3DUtils.h"

// The room that scene objects take up.

namespace ElbrinExtra::ObjectUtils {

/// What components of type T take up on some objects and below them, in the world; zero when there is none.
/// Particles do not count, nor disabled components unless inactive ones do. `getter` gives the box of one T.
template <class T, class F>
engine::Bounds GetBounds(const std::vector<engine::SceneObject*>& objects, bool includeInactive, F&& getter) {
  std::vector<engine::Bounds> boxes;
  for (const engine::SceneObject* object : objects) {
    if (!object || !object->IsAlive()) continue;
    for (T* one : object->GetAllInChildren<T>(includeInactive)) {
      const auto* component = dynamic_cast<const engine::Component*>(one);
      if (dynamic_cast<const engine::ParticleSystem*>(component)) continue;
      if (includeInactive || component->Enabled()) boxes.push_back(getter(*one));
    }
  }
  return Math3DUtils::UnionBounds(boxes);
}
template <class T>
engine::Bounds GetBounds(const std::vector<engine::SceneObject*>& objects, bool includeInactive) {
  return GetBounds<T>(objects, includeInactive, [](const T& one) { return one.WorldBounds(); });
}
template <class T> engine::Bounds GetBounds(engine::SceneObject& object, bool includeInactive) {
  return GetBounds<T>(std::vector{&object}, includeInactive);
}

inline engine::Bounds GetRendererBounds(engine::SceneObject& object, bool includeInactive) {
  return GetBounds<engine::Renderer>(object, includeInactive);
}

}  // namespace ElbrinExtra::ObjectUtils
