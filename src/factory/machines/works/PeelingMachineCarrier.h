#pragma once
#include <vector>

#include "engine/content/IChecked.h"
#include "factory/machines/works/AMachinePackageCarrier.h"

class PrimitiveMachineMotor;

/// A carriage that gears push along its slide. The first of them sets the pace.
class PeelingMachineCarrier : public AMachinePackageCarrier, public engine::IChecked {
  DESCRIBED(PeelingMachineCarrier, AMachinePackageCarrier)

 public:
  std::vector<engine::Ref<PrimitiveMachineMotor>> gears;
  float gearRadius = 0.1f;

  /// Arrives, and lets go of the gear, in the step after the one that brought it to the end.
  void AttachCarrierToGear() override;
  void DetachCarrierFromGear();
  void Pause() override;
  void Run() override;
  void ResetToDefault() override;
  float GearRadius() const { return gearRadius; }
  float MovementSpeed() const;  // in a second at speed 1
  float NormalDuration() const override;
  float SpeedScale() const override;
  void SetSpeedScale(float scale) override;
  PrimitiveMachinePart& MachinePart() const override;

  void Check(const engine::ContentCheck& check) const override;
  void OnWake() override;

 private:
  void OnGearTurned(float angle);

  mutable engine::Ref<PrimitiveMachinePart> machinePart_;
  bool attached_ = false;
};
