#include "motion/VehicleTurning.h"

#include "engine/base/Numbers.h"
#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/Updater.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(VehicleTurning) {
  type.Field<&VehicleTurning::customTurnRoot>("customTurnRoot");
  type.Field<&VehicleTurning::backWheel>("backWheel");
  type.Field<&VehicleTurning::customWheelParent>("customWheelParent");
  type.Field<&VehicleTurning::mixWithCurrent>("mixWithCurrent");
}

Transform* VehicleTurning::BackWheelParent() const {
  return customWheelParent ? customWheelParent.Get() : Owner().Parent();
}

void VehicleTurning::ResetWheel() {
  if (backWheel) backWheel->SetPosition(TurnRoot().Position() - TurnRoot().Forward() * distance_);
}

void VehicleTurning::DoUpdate(float dt, UpdateType /*updateType*/, bool /*realtime*/) {
  if (!backWheel) return;
  Transform& root = TurnRoot();
  const glm::vec3 front = root.Position();
  glm::vec3 pulled = front + Normalized(backWheel->Position() - front) * distance_;
  if (mixWithCurrent > 0) {
    const glm::vec3 straight = front - root.Forward() * distance_;
    pulled = glm::mix(pulled, straight, Clamp01(mixWithCurrent * dt));
  }
  const glm::quat rotation = LookRotation(front - pulled);
  root.SetRotation(rotation);
  backWheel->SetPose(pulled, rotation);  // last, since it may still hang below the root
}

void VehicleTurning::OnEnable() {
  if (!backWheel) {
    SetEnabled(false);
    return;
  }
  if (backWheel->IsChildOf(Owner())) {
    backWheel->SetParent(BackWheelParent());
    shouldDestroyBackWheel_ = true;
  }
  distance_ = glm::distance(Owner().Position(), backWheel->Position());
  Updater::Register(this, UpdateType::Late);
}

void VehicleTurning::OnDisable() { Updater::Unregister(this, UpdateType::Late); }

void VehicleTurning::OnDestroy() {
  if (shouldDestroyBackWheel_) Destroy(backWheel.Get());
}

}  // namespace ElbrinExtra
