#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Collider;
}

/// Hides things while a certain collider is in that of its own object.
class HideOnCollide : public engine::Component {
  DESCRIBED(HideOnCollide, engine::Component)

 public:
  std::string colliderName;  // of the object that comes
  std::vector<engine::Ref<engine::SceneObject>> targets;

  void OnEnable() override;

 private:
  void OnEntered(engine::Collider* other) { Show(*other, false); }
  void OnLeft(engine::Collider* other) { Show(*other, true); }
  void Show(const engine::Collider& other, bool on);
};
