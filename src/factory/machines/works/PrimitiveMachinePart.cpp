#include "factory/machines/works/PrimitiveMachinePart.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/DelayedActions.h"

using namespace engine;

DESCRIBE(PrimitiveMachinePart) {
  type.Field<&PrimitiveMachinePart::startPoint>("startPoint");
  type.Field<&PrimitiveMachinePart::endPoint>("endPoint");
  type.Field<&PrimitiveMachinePart::shouldLerpRotation>("shouldLerpRotation");
  type.Field<&PrimitiveMachinePart::StartLerpingEvent>("StartLerpingEvent");
  type.Field<&PrimitiveMachinePart::StopLerpingEvent>("StopLerpingEvent");
}

void PrimitiveMachinePart::Setup() {
  const SceneObject* parent = Owner().Parent();
  worldStartPoint_ = parent ? parent->ToWorld(startPoint) : startPoint;
  diff_ = Length();
  startRotation_ = Owner().LocalRotation();
}

void PrimitiveMachinePart::SetLerpValue(float value) {
  lerpValue_ = value;
  UpdatePosition();
  OnLerpValueChanged();
}

void PrimitiveMachinePart::UpdatePosition() {
  const float t = glm::clamp(lerpValue_, 0.0f, 1.0f);
  Owner().SetLocalPosition(glm::mix(startPoint, endPoint, t));
  if (shouldLerpRotation) {
    Owner().SetLocalRotation(glm::slerp(startRotation_, LookRotation(endPoint - startPoint), t));
  }
}

void PrimitiveMachinePart::LerpToOne(float duration, Action action) {
  LerpTo(1, duration, lerpingToOne_, std::move(action));
}
void PrimitiveMachinePart::LerpToZero(float duration, Action action) {
  LerpTo(0, duration, lerpingToZero_, std::move(action));
}

void PrimitiveMachinePart::LerpTo(float end, float duration, bool& isLerping, Action action) {
  lerping_.Stop();
  isLerping = true;
  StartLerpingEvent();
  const float start = lerpValue_;
  const auto move = [=, this](float progress) {
    SetLerpValue(progress < 1 ? glm::mix(start, end, progress) : end);
  };
  const auto finish = [this, &isLerping, action = std::move(action)] {
    if (action) action();
    isLerping = false;
    StopLerpingEvent();
  };
  const RoutineHandle lerping =
      Tavomir::Utilities::ProgressInTime(*this, std::abs(end - start) * duration, move, finish);
  if (lerping.IsRunning()) lerping_ = lerping;  // else it is done, and its action may have begun another one
}
