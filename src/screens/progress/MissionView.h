#pragma once
#include "screens/progress/MissionViewData.h"
#include "ui/framework/LifeCycleView.h"

/// A mission in its row, with the buttons that take its reward.
class MissionView : public Corvane::LifeCycleView<MissionViewData> {
  DESCRIBED(MissionView, Corvane::LifeCycleView<MissionViewData>)

 public:
  engine::Ref<engine::SceneObject> debugClaimErrorObject;  // has to show once the mission is done

  void OnClaimPressed();
  /// Shows where it can be done.
  void OnOpenPressed();
  /// For a video, a few diamonds more.
  void OnRVExtraPressed();
  /// What it pays flies to its counter.
  void SpawnRewardFX(const AMission& mission) const;

  void OnEnable() override;

 protected:
  void Listen(bool listen) override;

 private:
  void OnVariableChanged(AMission& /*mission*/) { TriggerChanged(FlagProgress); }
  void OnCompleteChanged(AMission& mission);
};
