#include "utility/continuous/Tilter.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Tilter) {
  type.Field<&Tilter::axis>("axis");
  type.Field<&Tilter::range>("range");
  type.Field<&Tilter::speed>("speed");
  type.Field<&Tilter::easing>("easing");
  type.Field<&Tilter::easeTimeMult>("easeTimeMult");
}

void Tilter::Begin() {
  cachedEul_ = Trans().LocalEuler();
  t_ = 0;
}

void Tilter::Revert() { Trans().SetLocalEuler(cachedEul_); }

void Tilter::DoAnim() {
  float angle = range * std::sin(glm::radians(t_ * speed));
  if (easing) angle *= Ease(easeTimeMult * t_);
  Trans().SetLocalEuler(cachedEul_ + axis * angle);
  t_ += DeltaTime() * speedScale;
}

}  // namespace ElbrinExtra::MonoAnim
