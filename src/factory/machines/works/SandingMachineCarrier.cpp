#include "factory/machines/works/SandingMachineCarrier.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "utility/presentation/FloatingTexture.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(SandingMachineCarrier) {
  type.Field<&SandingMachineCarrier::belt1>("belt1");
  type.Field<&SandingMachineCarrier::belt2>("belt2");
  type.Field<&SandingMachineCarrier::beltSpeedScale>("beltSpeedScale");
}

PrimitiveMachinePart& SandingMachineCarrier::MachinePart() const {
  if (!machinePart_) machinePart_ = Owner().GetInChildren<PrimitiveMachinePart>(true);
  return *machinePart_;
}

void SandingMachineCarrier::OnWake() {
  MachinePart().Setup();
  SetSpeedScale(speedScale_);
}

void SandingMachineCarrier::SetSpeedScale(float scale) {
  speedScale_ = scale;
  const float speed = beltSpeedScale * MachinePart().Diff() / NormalDuration() * scale;
  belt1->SetSpeed(speed);
  belt2->SetSpeed(speed);
}

void SandingMachineCarrier::Run() {
  belt1->SetFloating(true);
  belt2->SetFloating(true);
}
void SandingMachineCarrier::Pause() {
  belt1->SetFloating(false);
  belt2->SetFloating(false);
}

void SandingMachineCarrier::AttachCarrierToGear() {
  travel_.Stop();
  attached_ = true;
  travel_ = Tavomir::Utilities::ProgressInTime(*this, NormalDuration() / speedScale_,
                                               [this](float step) { OnTravelled(step); });
}

void SandingMachineCarrier::DetachCarrierFromGear() {
  attached_ = false;
  travel_.Stop();
}

void SandingMachineCarrier::ResetToDefault() {
  MachinePart().SetLerpValue(0);
  DetachCarrierFromGear();
}

void SandingMachineCarrier::OnTravelled(float step) {
  if (!attached_) return;
  OnUpdate();
  if (step < 1) return MachinePart().SetLerpValue(step);
  MachinePart().SetLerpValue(1);
  DetachCarrierFromGear();
  OnReachedTheEnd();
}
