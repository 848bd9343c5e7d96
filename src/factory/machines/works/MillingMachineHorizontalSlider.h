#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

class PrimitiveMachineMotor;
class PrimitiveMachinePart;

/// One or two wheels that turn until the slide beside it reaches its end, and again from its start on.
class MillingMachineHorizontalSlider : public engine::Component {
  DESCRIBED(MillingMachineHorizontalSlider, engine::Component)

 public:
  engine::Ref<PrimitiveMachineMotor> motor1, motor2;

  void OnStart() override;

 private:
  void OnSlide();
  void Turn(bool on);

  engine::Ref<PrimitiveMachinePart> slider_;
  bool rotating_ = false;
};
