#include "factory/machines/works/SandingMachineRotatingMouth.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"

DESCRIBE(SandingMachineRotatingMouth) {
  type.Field<&SandingMachineRotatingMouth::motors>("motors");
  type.Field<&SandingMachineRotatingMouth::OnPackageEnterEvent>("OnPackageEnterEvent");
  type.Field<&SandingMachineRotatingMouth::OnPackageExitEvent>("OnPackageExitEvent");
}

void SandingMachineRotatingMouth::Rotate() {
  for (const auto& motor : motors) motor->Rotate();
}

void SandingMachineRotatingMouth::StartProcessing() {
  OnPackageEnter();
  OnPackageEnterEvent();
}

void SandingMachineRotatingMouth::StopProcessing() {
  OnPackageExit();
  OnPackageExitEvent();
}
