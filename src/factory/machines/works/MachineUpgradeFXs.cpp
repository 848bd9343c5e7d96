#include "factory/machines/works/MachineUpgradeFXs.h"

#include "app/view/FXController.h"
#include "engine/reflect/Describe.h"
#include "engine/time/FrameTime.h"
#include "factory/machines/MachineData.h"
#include "factory/machines/MachineGeneration.h"
#include "factory/machines/works/MachineWorker.h"
#include "utility/runtime/SiblingIndexer.h"

DESCRIBE(MachineUpgradeFXs) {
  type.Field<&MachineUpgradeFXs::UnlockEvent>("UnlockEvent");
  type.Field<&MachineUpgradeFXs::UpgradeEvent>("UpgradeEvent");
  type.Field<&MachineUpgradeFXs::EvolveEvent>("EvolveEvent");
  type.Field<&MachineUpgradeFXs::spawningInterval>("spawningInterval");
}

void MachineUpgradeFXs::OnWake() {
  unlockLimiter_.Setup(1);
  periodic_.Setup(spawningInterval);
  if (!Machine()) return;
  Machine()->OnEvolveSuccess.Set<&MachineUpgradeFXs::OnEvolveSuccess>(this);
  if (MachineData* data = Machine()->MachineData()) {
    data->OnUpgraded.Set<&MachineUpgradeFXs::OnUpgraded>(this);
    data->OnUnlockChanged.Set<&MachineUpgradeFXs::OnUnlockChanged>(this);
  }
}

void MachineUpgradeFXs::OnFrame() {
  periodic_.Update(engine::Time().delta);
  unlockLimiter_.Update(engine::Time().delta);
}

void MachineUpgradeFXs::OnEvolveSuccess() {
  if (FXController* effects = FXController::Current()) {
    effects->SpawnEvolveFX(&Owner(), Owner().Position(), Owner().Euler());
  }
  EvolveEvent();
}

void MachineUpgradeFXs::OnUnlockChanged() {
  if (!Machine()->MachineData()->isUnlocked() || !unlockLimiter_.ShouldContinue()) return;
  UnlockEvent();
  OnEvolveSuccess();
}

void MachineUpgradeFXs::OnUpgraded() {
  if (periodic_.ShouldContinue()) ShowUpgrade();
  UpgradeEvent();
}

/// Works with a number above 0 are a machine; in others the people have become better.
void MachineUpgradeFXs::ShowUpgrade() const {
  FXController* effects = FXController::Current();
  const MachineGeneration* works = Machine()->MachineData()->CurrentGen();
  if (!effects || !works) return;
  const glm::vec3 angles = Owner().Euler();
  if (ElbrinExtra::SiblingIndexer::GetIndex(works->Owner()) > 0) {
    effects->SpawnUpgradeFX(&Owner(), Owner().Position(), angles, false);
    return;
  }
  for (const MachineWorker* worker : works->Owner().GetAllInChildren<MachineWorker>(true)) {
    effects->SpawnUpgradeFX(&worker->Owner(), worker->Owner().Position(), angles, true);
  }
}
