#include "factory/machines/works/SquareMillingMachineGen_01.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/SpeedController.h"
#include "factory/machines/works/CuttingTrace.h"
#include "factory/machines/works/Dust.h"
#include "factory/machines/works/LogCarrier.h"
#include "factory/machines/works/Needs.h"
#include "factory/machines/works/Saw.h"
#include "factory/machines/works/SquareMillingLog.h"
#include "factory/machines/works/WorkingBase.h"

DESCRIBE(SquareMillingMachineGen_01) {
  type.Field<&SquareMillingMachineGen_01::outport>("outport");
  type.Field<&SquareMillingMachineGen_01::numBoards>("numBoards");
}

void SquareMillingMachineGen_01::Check(const engine::ContentCheck& check) const {
  LongSawGeneration::Check(check);
  Need(check, "outport", outport);
}

void SquareMillingMachineGen_01::OnPackageInput(IPackage& package, std::int32_t /*requestId*/) {
  if (auto* log = dynamic_cast<SquareMillingLog*>(&package)) log->SpeedScale = SpeedController()->Speed();
  if (auto* log = dynamic_cast<AProgressPackage*>(&package)) {
    // It was paid before the game was loaded, and would be paid again.
    if (log->Progress() >= 1) return humanMachine_.BringFinishedToDst(*log, *workingBase, *outport);
    log->SetProgress(0);
  }
  humanMachine_.BringIntoWork(package, *workingBase);
}

void SquareMillingMachineGen_01::Begin() {
  TakeSaw([this] {
    saw->SetProgress(0, /*tweened=*/true, logCarrier->SpeedScale());
    BeginStroke();
  });
}

void SquareMillingMachineGen_01::OnTaskProgress(MachineNamespace::Worker& /*owner*/, float progress) {
  if (!humanMachine_.CurrentPackage) return;
  TurnSaw();
  if (progress < 1) BeginStroke();
  humanMachine_.CurrentPackage->SetProgress(progress);
  waitForBoth_.Reset();
  if (cuttingTrace) cuttingTrace->OnProgress(0, /*inversed=*/true);
}

void SquareMillingMachineGen_01::OnTaskDone(MachineNamespace::Worker& /*owner*/) {
  StopDust(dust);
  saw->Hide(1);
  if (!humanMachine_.CurrentPackage) return;
  humanMachine_.BringToDst(*outport);
  processingRewardGiver_->GiveProcessGold(*humanMachine_.CurrentPackage);
}

void SquareMillingMachineGen_01::OnPackageOutput(std::int32_t /*requestId*/) {
  humanMachine_.OnPackageOutput();
  humanMachine_.MoveToSrc();
}
