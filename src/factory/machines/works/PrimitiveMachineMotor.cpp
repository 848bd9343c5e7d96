#include "factory/machines/works/PrimitiveMachineMotor.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"

DESCRIBE(PrimitiveMachineMotor) {
  type.Field<&PrimitiveMachineMotor::RotationAxis>("RotationAxis");
  type.Field<&PrimitiveMachineMotor::rotationSpeed>("rotationSpeed");
  type.Field<&PrimitiveMachineMotor::SpeedScale>("SpeedScale");
  type.Field<&PrimitiveMachineMotor::Rotating>("Rotating");
  type.Method<&PrimitiveMachineMotor::Rotate>("Rotate");
  type.Method<&PrimitiveMachineMotor::Pause>("Pause");
}

void PrimitiveMachineMotor::Run() {
  if (!Rotating) return;
  const float angle = glm::radians(SpeedScale * rotationSpeed * engine::Time().delta);
  const glm::quat turn = glm::angleAxis(angle, glm::normalize(RotationAxis));
  Owner().SetLocalRotation(glm::normalize(Owner().LocalRotation() * turn));
  OnRotating(angle);
}
