#include "screens/progress/MissionNotification.h"

#include <algorithm>

#include "app/world/World.h"
#include "engine/reflect/Describe.h"
#include "progression/missions/MissionManager.h"

DESCRIBE(MissionNotification) {
  type.Property<&MissionNotification::HasMissions>("HasMissions");
  type.Property<&MissionNotification::CompletedCount>("CompletedCount");
  type.Property<&MissionNotification::HasCompleted>("HasCompleted");
}

MissionManager* MissionNotification::Manager() const { return World() ? World()->MissionManager() : nullptr; }

bool MissionNotification::HasMissions() const { return Manager() && !World()->IsEventWorld(); }

std::int32_t MissionNotification::CompletedCount() const {
  if (!Manager()) return 0;
  const MissionManager::List& missions = Manager()->Missions();
  return static_cast<std::int32_t>(
      std::count_if(missions.begin(), missions.end(), [](const auto& one) { return one->IsCompleted(); }));
}

void MissionNotification::ResetListeners(bool remove, bool add) {
  using Self = MissionNotification;
  AUINotification::ResetListeners(remove, add);
  MissionManager* missions = Manager();
  if (!missions) return;
  if (remove) {
    missions->OnMissionListChanged.Remove<&Self::RebindAll>(this);
    missions->OnAMissionCompleteChanged.Remove<&Self::OnMissionChanged>(this);
  }
  if (add) {
    missions->OnMissionListChanged.Add<&Self::RebindAll>(this);
    missions->OnAMissionCompleteChanged.Add<&Self::OnMissionChanged>(this);
  }
}
