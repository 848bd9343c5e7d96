#include "screens/supervisors/SupervisorSpawner.h"

#include "engine/content/Instantiate.h"
#include "motion/components/WorkerAvatar.h"
#include "utility/runtime/ObjectExtensions.h"

DESCRIBE(SupervisorSpawner) {
  type.Field<&SupervisorSpawner::target>("target");
  type.Field<&SupervisorSpawner::supervisor>("supervisor");
}

void SupervisorSpawner::SetupSupervisor(::Supervisor* data) {
  Setup(data);
  Spawn();
}

void SupervisorSpawner::Spawn() {
  const WorkerAvatar* figure = Data() ? Data()->AvatarPrefab() : nullptr;
  if (!figure) return;
  engine::SceneObject* copy = engine::Instantiate(figure->Owner(), target ? target.Get() : &Owner());
  ElbrinExtra::ObjectExtensions::ResetToIdentity(*copy, false);
  supervisor = copy->Get<WorkerAvatar>();
}
