#include "progression/missions/MissionManagerAddition.h"

#include "app/world/World.h"
#include "app/world/WorldExtensions.h"
#include "commerce/orders/Supervisor.h"
#include "engine/reflect/Describe.h"
#include "progression/missions/MissionManager.h"

DESCRIBE(MissionManagerAddition) {}

void MissionManagerAddition::Wakeup(MissionManager* manager) {
  manager_ = manager;
  SetWorld(manager->World());
}

void MissionManagerAddition::SetWorld(Corvane::Idle::World* world) {
  Listen(false);
  world_ = world;
  supervisors_ = world ? WorldExtensions::GetAllSupervisors(*world) : std::vector<Supervisor*>();
  Listen(true);
  OnWorldSet(world);
}

void MissionManagerAddition::Listen(bool add) {
  for (Supervisor* supervisor : supervisors_) {
    supervisor->OnUpgraded.Remove<&MissionManagerAddition::OnUpgraded>(this);
    if (add) supervisor->OnUpgraded.Add<&MissionManagerAddition::OnUpgraded>(this);
  }
}
