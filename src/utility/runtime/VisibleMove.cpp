#include "utility/runtime/VisibleMove.h"

#include "engine/base/Vectors.h"
#include "engine/tween/Tween.h"

using namespace engine;

namespace Tavomir::Utilities {

VisibleMove::VisibleMove(Transform& t) : t_(&t), position_(t.Position()), rotation_(t.Rotation()) {}

VisibleMove::~VisibleMove() {
  constexpr float kSeconds = 0.2f;
  if (!t_ || !t_->Parent()) return;
  const Ref<Transform> parent = t_->Parent();
  const glm::vec3 from = parent->ToLocal(position_), to = t_->LocalPosition();
  const glm::quat end = t_->LocalRotation();
  glm::quat start = glm::inverse(parent->Rotation()) * rotation_;
  if (glm::dot(start * kForward, end * kForward) < 0) start = start * FromEuler({0, 180, 0});
  const auto set = [t = t_, parent, from, to, start, end](float way) {
    if (t->Parent() != parent.Get()) return;
    t->SetLocalPosition(glm::mix(from, to, way));
    t->SetLocalRotation(glm::slerp(start, end, way));
  };
  set(0);
  TweenNumber(0, 1, kSeconds, set).Link(*t_);
}

}  // namespace Tavomir::Utilities
