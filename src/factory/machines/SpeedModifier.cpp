#include "factory/machines/SpeedModifier.h"

#include "engine/animation/Animator.h"
#include "engine/reflect/Describe.h"
#include "motion/components/BySpeedMovement.h"
#include "utility/runtime/ObjectExtensions.h"

using ElbrinExtra::ObjectExtensions::AutoGetAndCache;

DESCRIBE(SpeedModifier) { type.Field<&SpeedModifier::speedScale>("speedScale"); }

Tavomir::BySpeedMovement& SpeedModifier::Movement() const {
  AutoGetAndCache(this, movement_, true);
  return *movement_;
}
engine::Animator* SpeedModifier::Animator() const { return AutoGetAndCache(this, animator_, true); }

void SpeedModifier::Setup() {
  initialSpeed_ = Movement().MovingSpeed();
  initialAngularSpeed_ = Movement().AngularSpeed();
  ScaleMovement(speedScale);
}

void SpeedModifier::UpdateSpeed(float speed) {
  ScaleMovement(speed);
  if (Animator()) Animator()->speed = speed;
  speedScale = speed;
}

void SpeedModifier::ScaleMovement(float speed) {
  Movement().SetMovingSpeed(initialSpeed_ * speed);
  Movement().SetAngularSpeed(initialAngularSpeed_ * speed);
}
