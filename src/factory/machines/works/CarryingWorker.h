#pragma once
#include "factory/machines/works/MachineWorker.h"

/// Carries packages in his arms, alone.
class CarryingWorker : public MachineWorker {
  DESCRIBED(CarryingWorker, MachineWorker)

 public:
  engine::Ref<engine::SceneObject> container;  // where a package lies in his arms

  void ToggleBringPose(bool trigger);
  void Pickup(engine::SceneObject& t);
  /// His arms go down. The package stays where it is until somebody takes it.
  void ReleasePackage() { ToggleBringPose(false); }

 protected:
  void Rest() override;

 private:
  bool isCarrying_ = false;
};
