#pragma once
#include "screens/supervisors/SupervisorView.h"

class WorkerAvatar;

/// A card that also puts the figure of its supervisor somewhere.
class SupervisorSpawner : public SupervisorView {
  DESCRIBED(SupervisorSpawner, SupervisorView)

 public:
  engine::Ref<engine::SceneObject> target;  // none: its own object
  engine::Ref<WorkerAvatar> supervisor;     // the figure

  void SetupSupervisor(::Supervisor* data);
  void Spawn();
};
