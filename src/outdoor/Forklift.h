#pragma once
#include "factory/logistics/AStorage.h"
#include "outdoor/ASimpleNodeVehicle.h"
#include "outdoor/ForkliftGroupData.h"

class ForkliftGroup;

/// Carries goods inside the factory. If its group wants only some, it takes those.
class Forklift : public ASimpleNodeVehicle<ForkliftData, AStorage> {
  DESCRIBED(Forklift, ANodeVehicle)

 public:
  glm::vec2 loadSize{0};  // how wide and how long that is which it carries

  ForkliftGroup* Group() const;
  AVehicleGroup* VehicleGroup() const override;
  bool HasSessionStartedWorking() const;
  bool HasSleepBubble() const override;
  void Setup(IStorageData* data) override;

 protected:
  bool ShouldSleep() const override;
  AStorage* SelectStorageToPerform(const std::vector<engine::Ref<AStorage>>& storages,
                                   StorageAction action) const override;
  std::shared_ptr<PopRequest> MakePickupRequest() const override;
  void DoPickup(const Transfer& transfer) override { Move(transfer, StorageAction::Pop); }
  void DoUnload(const Transfer& transfer) override { Move(transfer, StorageAction::Push); }
  void OnActionPerformedAtTarget(StorageAction action, int actionCount, float actionVolume) override;

 private:
  void Move(const Transfer& transfer, StorageAction action);
  void UpdateLoad();

  mutable engine::Ref<ForkliftGroup> group_;
};
