#pragma once
#include "engine/scene/SceneObject.h"

namespace Tavomir::Utilities {

/// While it lives, `t` gets another parent and place. Then `t` is seen on its way there, for a moment, unless
/// somebody takes it on. Logs and boards look the same when they are turned by half.
class VisibleMove {
 public:
  explicit VisibleMove(engine::Transform& t);
  ~VisibleMove();
  VisibleMove(const VisibleMove&) = delete;
  VisibleMove& operator=(const VisibleMove&) = delete;

 private:
  engine::Ref<engine::Transform> t_;
  glm::vec3 position_;
  glm::quat rotation_;
};

}  // namespace Tavomir::Utilities
