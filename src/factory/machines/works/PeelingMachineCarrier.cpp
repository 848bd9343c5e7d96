#include "factory/machines/works/PeelingMachineCarrier.h"

#include <glm/trigonometric.hpp>

#include "engine/reflect/Describe.h"
#include "factory/machines/works/Needs.h"
#include "factory/machines/works/PrimitiveMachineMotor.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(PeelingMachineCarrier) {
  type.Field<&PeelingMachineCarrier::gears>("gears");
  type.Field<&PeelingMachineCarrier::gearRadius>("gearRadius");
}

void PeelingMachineCarrier::Check(const engine::ContentCheck& check) const { Need(check, "gears", gears, 1); }

void PeelingMachineCarrier::OnWake() { MachinePart().Setup(); }

PrimitiveMachinePart& PeelingMachineCarrier::MachinePart() const {
  return *ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, machinePart_, true);
}

void PeelingMachineCarrier::Run() {
  for (const auto& gear : gears) gear->Rotate();
}
void PeelingMachineCarrier::Pause() {
  for (const auto& gear : gears) gear->Pause();
}

void PeelingMachineCarrier::AttachCarrierToGear() {
  gears.front()->OnRotating.Set<&PeelingMachineCarrier::OnGearTurned>(this);
  attached_ = true;
}
void PeelingMachineCarrier::DetachCarrierFromGear() {
  gears.front()->OnRotating.Remove<&PeelingMachineCarrier::OnGearTurned>(this);
  attached_ = false;
}
void PeelingMachineCarrier::ResetToDefault() {
  MachinePart().SetLerpValue(0);
  DetachCarrierFromGear();
}

void PeelingMachineCarrier::OnGearTurned(float angle) {
  OnUpdate();
  PrimitiveMachinePart& part = MachinePart();
  if (part.LerpValue() < 1) {
    part.SetLerpValue(part.LerpValue() + gearRadius * angle / part.Diff());
  } else if (attached_) {
    part.SetLerpValue(1);
    DetachCarrierFromGear();
    OnReachedTheEnd();
  }
}

// ---- pace

float PeelingMachineCarrier::SpeedScale() const { return gears.front()->SpeedScale; }
void PeelingMachineCarrier::SetSpeedScale(float scale) {
  for (const auto& gear : gears) gear->SpeedScale = scale;
}
float PeelingMachineCarrier::MovementSpeed() const {
  return glm::radians(gears.front()->rotationSpeed) * gearRadius;
}
float PeelingMachineCarrier::NormalDuration() const { return MachinePart().Diff() / MovementSpeed(); }
