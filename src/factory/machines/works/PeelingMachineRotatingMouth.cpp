#include "factory/machines/works/PeelingMachineRotatingMouth.h"

#include "engine/reflect/Describe.h"
#include "engine/render/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "factory/machines/works/PrimitiveMachineJoint.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"

DESCRIBE(PeelingMachineRotatingMouth) {
  type.Field<&PeelingMachineRotatingMouth::teeth>("teeth");
  type.Field<&PeelingMachineRotatingMouth::teethDuration>("teethDuration");
  type.Field<&PeelingMachineRotatingMouth::ps>("ps");
  type.Field<&PeelingMachineRotatingMouth::OnPackageEnterMouth>("OnPackageEnterMouth");
  type.Field<&PeelingMachineRotatingMouth::OnPackageExitMouth>("OnPackageExitMouth");
  type.Method<&PeelingMachineRotatingMouth::StartProcessing>("StartProcessing");
  type.Method<&PeelingMachineRotatingMouth::StopProcessing>("StopProcessing");
}

PrimitiveMachineMotor& PeelingMachineRotatingMouth::Motor() const {
  if (!motor_) motor_ = Owner().Get<PrimitiveMachineMotor>();
  return *motor_;
}

void PeelingMachineRotatingMouth::StopAllDust() {
  for (const auto& dust : ps) dust->Stop();  // what is in the air comes down
}

void PeelingMachineRotatingMouth::OnStart() { StopAllDust(); }

void PeelingMachineRotatingMouth::Rotate() {
  Motor().Rotate();
  OpenMouth(0.25f);
}

void PeelingMachineRotatingMouth::Pause(float duration) {
  Motor().Pause();
  StopAllDust();
  OpenMouth(duration);
}

void PeelingMachineRotatingMouth::StartProcessing() {
  for (const auto& dust : ps) dust->Play();
  CloseMouth(teethDuration);
  OnPackageEnter();
  OnPackageEnterMouth();
}

void PeelingMachineRotatingMouth::StopProcessing() {
  StopAllDust();
  OpenMouth(teethDuration);
  OnPackageExit();
  OnPackageExitMouth();
}

void PeelingMachineRotatingMouth::OpenMouth(float duration, const Action& action) {
  for (const auto& tooth : teeth) {
    if (!tooth->IsAtOne()) tooth->LerpToOne(duration, action);
  }
}
void PeelingMachineRotatingMouth::CloseMouth(float duration, const Action& action) {
  for (const auto& tooth : teeth) {
    if (!tooth->IsAtZero()) tooth->LerpToZero(duration, action);
  }
}
