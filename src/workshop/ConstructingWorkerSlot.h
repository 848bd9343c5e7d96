#pragma once
#include <string>

#include "workshop/ConstructingWorkerGroup.h"

class WorkerAvatarWrapper;

/// Somebody who works on a building.
class ConstructingWorkerSlot : public AConstructingSub {
  DESCRIBED(ConstructingWorkerSlot, AConstructingSub)

 public:
  std::string mainAnimState;  // what he does, unless his group says so
  engine::Ref<WorkerAvatar> workerAvatar;
  ConstructingWorkerGroup::Tools tools;
  engine::Ref<engine::Object> FX;  // an effect that belongs to him

  WorkerAvatarWrapper* Wrapper() const;
  ConstructingWorkerGroup* Group() const;
  void AnimateIdle();
  void AnimateWalk();
  void RemoveFX();

  void OnConstructionSet() override;
  void OnEnable() override { ResetAvatar(); }

 private:
  void ResetAvatar();

  mutable engine::Ref<WorkerAvatarWrapper> wrapper_;
  mutable engine::Ref<ConstructingWorkerGroup> group_;
};
