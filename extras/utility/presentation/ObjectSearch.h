#pragma once
#include <string_view>
#include <utility>
#include <vector>

#include "engine/content/Instantiate.h"
#include "engine/scene/Scenes.h"

namespace ElbrinExtra::ObjectUtils {

using engine::Instantiate;

/// Every active T of the loaded scenes, marked "scene", if `scene` asks for them. Assets are never listed.
template <class T>
std::vector<std::pair<T*, std::string_view>> GetObjectsOfType(bool scene, bool /*assets*/ = false) {
  std::vector<std::pair<T*, std::string_view>> found;
  if (!scene) return found;
  for (T* one : engine::Scenes::Current().FindAll<T>()) found.emplace_back(one, "scene");
  return found;
}

}  // namespace ElbrinExtra::ObjectUtils
