#pragma once
#include <vector>

#include "utility/runtime/IsMeantToBeActive.h"

namespace ElbrinExtra {

/// All components of type T on the object and below it whose own objects are active, or about to be.
template <class T> std::vector<T*> GetAllMeantToBeActive(const engine::SceneObject& object) {
  std::vector<T*> found = object.GetAllInChildren<T>(true);
  std::erase_if(found, [](const T* one) { return !IsMeantToBeActive(one->Owner()); });
  return found;
}

}  // namespace ElbrinExtra
