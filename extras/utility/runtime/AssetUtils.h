#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

/// Finds what is loaded, and the files from which it comes.
namespace ElbrinExtra::AssetUtils {

// Paths of files: "Assets" stands for the folder of the content, whatever that is called.
std::string ConvertPathToAbsolute(std::string relativePath);
std::string ConvertPathToRelative(std::string absolutePath);

/// Assets, templates and what stands in scenes, inactive or not.
std::vector<engine::Object*> FindAllAssets();
std::vector<engine::Object*> FindAllAssets(const engine::Type& t);
template <class T> std::vector<T*> FindAllAssets() {
  std::vector<T*> found;
  for (engine::Object* object : FindAllAssets()) {
    if (T* one = dynamic_cast<T*>(object)) found.push_back(one);
  }
  return found;
}

// Only components, object by object.
std::vector<engine::Component*> FindAllAssetComponents(const engine::Type& t);
template <class T> std::vector<T*> FindAllAssetComponents() {
  std::vector<T*> found = FindAllAssets<T>();
  std::erase_if(found, [](T* one) { return !dynamic_cast<engine::Component*>(one); });
  return found;
}

/// Files are changed by those who write them, never by the game.
inline void SetDirty(engine::Object* /*obj*/) {}

}  // namespace ElbrinExtra::AssetUtils

namespace Extensions {

/// Nothing: only tools that write files know them by their objects.
inline std::string AssetPath(const engine::Object* /*asset*/) { return {}; }

}  // namespace Extensions
