#pragma once
#include "screens/common/AUINotification.h"

class AMission;
class MissionManager;

/// The badge of the missions: how many of them are done.
class MissionNotification : public AUINotification {
  DESCRIBED(MissionNotification, AUINotification)

 public:
  /// In the world of an event, the interface shows them itself.
  bool HasMissions() const;
  std::int32_t CompletedCount() const;
  bool HasCompleted() const { return CompletedCount() > 0; }

 protected:
  void ResetListeners(bool remove, bool add) override;

 private:
  MissionManager* Manager() const;
  void OnMissionChanged(AMission& /*mission*/) { RebindAll(); }
};
