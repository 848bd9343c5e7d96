#include "factory/machines/works/MillingMachineHorizontalSlider.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"
#include "factory/machines/works/PrimitiveMachinePart.h"

DESCRIBE(MillingMachineHorizontalSlider) {
  type.Field<&MillingMachineHorizontalSlider::motor1>("motor1");
  type.Field<&MillingMachineHorizontalSlider::motor2>("motor2");
}

void MillingMachineHorizontalSlider::OnStart() {
  slider_ = Owner().Get<PrimitiveMachinePart>();
  slider_->OnLerpValueChanged.Set<&MillingMachineHorizontalSlider::OnSlide>(this);
  Turn(true);
}

void MillingMachineHorizontalSlider::OnSlide() {
  if (slider_->IsAtZero() && !rotating_) Turn(true);
  if (slider_->IsAtOne() && rotating_) Turn(false);
}

void MillingMachineHorizontalSlider::Turn(bool on) {
  rotating_ = on;
  for (const auto& motor : {motor1, motor2}) {
    if (motor) motor->Rotating = on;
  }
}
