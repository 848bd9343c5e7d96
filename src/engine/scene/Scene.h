#pragma once
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

/// Objects that come and go together.
class Scene final : public Object {
 public:
  explicit Scene(std::string name) : name_(std::move(name)) {}
  const std::string& Name() const { return name_; }
  std::string ToString() const override { return name_ + " (scene)"; }
  /// In order. Copy it before you change it.
  const std::vector<SceneObject*>& Roots() const { return roots_.Read(); }

 private:
  friend class SceneObject;
  friend class Scenes;
  friend SceneObject* Spawn(std::string_view name, Scene& scene, bool active);
  std::string name_;
  ObjectList roots_;
  bool closing_ = false;
};

}  // namespace engine
