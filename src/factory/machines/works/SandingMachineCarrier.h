#pragma once
#include "factory/machines/works/AMachinePackageCarrier.h"

class FloatingTexture;

/// Two belts that take a board through the drums of a sander.
class SandingMachineCarrier : public AMachinePackageCarrier {
  DESCRIBED(SandingMachineCarrier, AMachinePackageCarrier)

 public:
  engine::Ref<FloatingTexture> belt1, belt2;
  float beltSpeedScale = 2.5f;  // textures for each unit of the way

  /// The board moves with the belts from now on, at the speed that they have now.
  void AttachCarrierToGear() override;
  void DetachCarrierFromGear();
  void Pause() override;
  void Run() override;
  void ResetToDefault() override;
  float NormalDuration() const override { return 5; }
  float SpeedScale() const override { return speedScale_; }
  void SetSpeedScale(float scale) override;
  PrimitiveMachinePart& MachinePart() const override;

  void OnWake() override;

 private:
  void OnTravelled(float step);

  mutable engine::Ref<PrimitiveMachinePart> machinePart_;
  engine::RoutineHandle travel_;
  bool attached_ = false;
  float speedScale_ = 1;
};
