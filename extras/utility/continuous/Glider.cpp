#include "utility/continuous/Glider.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Glider) {
  type.Field<&Glider::offset>("offset");
  type.Field<&Glider::from>("from");
  type.Field<&Glider::relative>("relative");
}

void Glider::Begin() {
  Tweens::Stop(TweenID());
  const glm::vec3 own = Trans().LocalPosition(), other = relative ? own + offset : offset;
  cachedPos_ = own;
  if (from) Trans().SetLocalPosition(other);
  Play(MoveLocalTo(Trans(), from ? own : other, time));
}

void Glider::Revert() {
  Tweens::Stop(TweenID());
  if (cachedPos_) Trans().SetLocalPosition(*cachedPos_);
}

}  // namespace ElbrinExtra::MonoAnim
