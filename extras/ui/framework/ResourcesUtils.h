#pragma once
#include <string>

#include "engine/content/Content.h"

namespace Corvane::ResourcesUtils {

/// An asset by its folder and name. Null when there is none: nothing is made.
template <class T> T* LoadOrCreate(const std::string& folder, const std::string& name) {
  return engine::Content::Current().Get<T>(folder + "/" + name);
}

}  // namespace Corvane::ResourcesUtils
