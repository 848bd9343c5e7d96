#include "utility/continuous/Pulser.h"

#include <glm/common.hpp>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Pulser) {
  type.Field<&Pulser::scale>("scale");
  type.Field<&Pulser::time>("time");
}

void Pulser::Begin() {
  cachedScale_ = Trans().LocalScale();
  t_ = 0;
}

void Pulser::Revert() {
  if (cachedScale_) Trans().SetLocalScale(*cachedScale_);
  cachedScale_.reset();
}

void Pulser::DoAnim() {
  if (!cachedScale_) return;
  const float swell = engine::Clamp01(Ease(BackAndForth(t_ * 2, time)));
  Trans().SetLocalScale(*cachedScale_ + scale * swell);
  t_ += DeltaTime() * speedScale;
}

}  // namespace ElbrinExtra::MonoAnim
