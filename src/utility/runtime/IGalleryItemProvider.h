#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Type.h"

namespace engine {
class SceneObject;
}

namespace ElbrinExtra {

/// A template, for those who want to look at all that there are.
struct GalleryItem {
  std::string Group, Name;
  engine::Ref<engine::SceneObject> Prefab;
};

/// Knows templates of the game.
class IGalleryItemProvider {
  DESCRIBED(IGalleryItemProvider)

 public:
  virtual ~IGalleryItemProvider() = default;
  virtual std::vector<GalleryItem> Items() const = 0;
};

}  // namespace ElbrinExtra
