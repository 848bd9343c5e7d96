#pragma once
#include <functional>
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "factory/machines/works/AMachineMouth.h"

class PrimitiveMachineJoint;
class PrimitiveMachineMotor;
namespace engine {
class ParticleSystem;
}

/// Turns around a log, and closes its teeth on it.
class PeelingMachineRotatingMouth : public AMachineMouth {
  DESCRIBED(PeelingMachineRotatingMouth, AMachineMouth)

 public:
  using Action = std::function<void()>;

  std::vector<engine::Ref<PrimitiveMachineJoint>> teeth;  // open at 1
  float teethDuration = 1;                                // seconds to open or close them
  std::vector<engine::Ref<engine::ParticleSystem>> ps;    // dust
  engine::WiredEvent<> OnPackageEnterMouth, OnPackageExitMouth;

  void Rotate() override;
  void StartProcessing() override;
  void StopProcessing() override;
  void Pause(float duration);
  // The action comes once for each tooth that had to move.
  void OpenMouth(float duration, const Action& action = {});
  void CloseMouth(float duration, const Action& action = {});

  void OnStart() override;

 private:
  PrimitiveMachineMotor& Motor() const;
  void StopAllDust();

  mutable engine::Ref<PrimitiveMachineMotor> motor_;
};
