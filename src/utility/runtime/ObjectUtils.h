#pragma once
#include <vector>

#include "engine/scene/Scenes.h"

// Searches among the objects of the active scene, inactive ones included.

namespace ElbrinExtra::ObjectUtils {

template <class T> T* GetSceneObjectOfType() {
  for (engine::SceneObject* root : engine::Scenes::Current().Active()->Roots()) {
    if (T* found = root->GetInChildren<T>(true)) return found;
  }
  return nullptr;
}

template <class T> std::vector<T*> GetSceneObjectsOfType() {
  std::vector<T*> found;
  for (engine::SceneObject* root : engine::Scenes::Current().Active()->Roots()) {
    const auto below = root->GetAllInChildren<T>(true);
    found.insert(found.end(), below.begin(), below.end());
  }
  return found;
}

/// The scene object itself, or that of a component; null for anything else.
engine::SceneObject* GetGameObject(engine::Object* object);

}  // namespace ElbrinExtra::ObjectUtils
