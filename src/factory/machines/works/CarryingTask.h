#pragma once
#include "factory/logistics/LocationData.h"
#include "factory/machines/works/Task.h"

/// Walks to a place with what the worker carries.
class CarryingTask : public MachineNamespace::Task {
 public:
  void Init(MachineNamespace::Worker& taskOwner, MachineNamespace::TaskEventListener* eventListener) override;
  /// Who walks.
  void Setup(MachineWorker& worker) { worker_ = &worker; }
  void SetEndPoint(const LocationData& endLocation) { endLocation_ = endLocation; }
  void Start(float initialProgress) override;

 private:
  MachineNamespace::Worker* taskOwner_ = nullptr;
  MachineWorker* worker_ = nullptr;
  MachineNamespace::TaskEventListener* eventListener_ = nullptr;
  LocationData endLocation_;
};
