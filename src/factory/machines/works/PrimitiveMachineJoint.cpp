#include "factory/machines/works/PrimitiveMachineJoint.h"

#include <glm/common.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

DESCRIBE(PrimitiveMachineJoint) {
  type.Field<&PrimitiveMachineJoint::RotationAxis>("RotationAxis");
  type.Field<&PrimitiveMachineJoint::FromTo>("FromTo");
}

void PrimitiveMachineJoint::SetLerpValue(float value) {
  lerpValue_ = value;
  UpdateRotation();
}

void PrimitiveMachineJoint::UpdateRotation() {
  Owner().SetLocalEuler(RotationAxis * glm::mix(FromTo.x, FromTo.y, glm::clamp(lerpValue_, 0.0f, 1.0f)));
}

void PrimitiveMachineJoint::Swing(float from, float to, float duration, Action action) {
  from_ = from;
  to_ = to;
  time_ = 0;
  lerpingTime_ = duration;
  currentAction_ = std::move(action);
  isSwinging_ = true;
}

void PrimitiveMachineJoint::OnFrame() {
  if (!isSwinging_) return;
  if (time_ < lerpingTime_) {
    time_ += engine::Time().delta;
    SetLerpValue(glm::mix(from_, to_, glm::min(time_ / lerpingTime_, 1.0f)));
  } else {
    isSwinging_ = false;
    SetLerpValue(to_);
    const Action action = currentAction_;  // it may begin the next swing
    if (action) action();
  }
  OnLerpValueChanged(lerpValue_);
}
