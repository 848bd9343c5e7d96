#pragma once
#include <vector>

#include "engine/reflect/WiredEvent.h"
#include "factory/machines/works/AMachineMouth.h"

class PrimitiveMachineMotor;

/// The drums of a sander, which never rest.
class SandingMachineRotatingMouth : public AMachineMouth {
  DESCRIBED(SandingMachineRotatingMouth, AMachineMouth)

 public:
  std::vector<engine::Ref<PrimitiveMachineMotor>> motors;
  engine::WiredEvent<> OnPackageEnterEvent, OnPackageExitEvent;

  void Rotate() override;
  void StartProcessing() override;
  void StopProcessing() override;
};
