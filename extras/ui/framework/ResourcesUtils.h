#pragma once
#include <filesystem>
#include <string>

#include "engine/content/Content.h"

namespace Corvane::ResourcesUtils {

/// An asset by its folder, which may be empty, and its name. Null when there is none: nothing is made.
template <class T> T* LoadOrCreate(const std::string& folder, const std::string& name) {
  return engine::Content::Current().Get<T>((std::filesystem::path(folder) / name).generic_string());
}

}  // namespace Corvane::ResourcesUtils
