#include "factory/machines/works/SandingMachineGen_01.h"

#include "engine/reflect/Describe.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/SpeedController.h"
#include "factory/machines/works/Needs.h"
#include "factory/machines/works/PrimitiveMachinePart.h"
#include "factory/machines/works/SandingBoard.h"
#include "factory/machines/works/SandingWorker.h"
#include "factory/machines/works/WorkingBase.h"
#include "factory/machines/works/WorksMaterial.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/TransformUtilities.h"
#include "utility/runtime/VisibleMove.h"

using namespace Tavomir::Utilities;

DESCRIBE(SandingMachineGen_01) {
  type.Field<&SandingMachineGen_01::materialSelector>("materialSelector");
  type.Field<&SandingMachineGen_01::sandingWorker>("sandingWorker");
  type.Field<&SandingMachineGen_01::sander>("sander");
  type.Field<&SandingMachineGen_01::workingBase>("workingBase");
  type.Field<&SandingMachineGen_01::inport>("inport");
  type.Field<&SandingMachineGen_01::outport>("outport");
  type.Field<&SandingMachineGen_01::workingBasePoint>("workingBasePoint");
  type.Field<&SandingMachineGen_01::startSandingPoint>("startSandingPoint");
  type.Field<&SandingMachineGen_01::middlePoint>("middlePoint");
  type.Field<&SandingMachineGen_01::workingBaseContainer>("workingBaseContainer");
  type.Field<&SandingMachineGen_01::approximateNormalMovingDuration>("approximateNormalMovingDuration");
}

void SandingMachineGen_01::Check(const engine::ContentCheck& check) const {
  Need(check, "sandingWorker", sandingWorker);
  Need(check, "sander", sander);
  Need(check, "workingBase", workingBase);
  Need(check, "inport", inport);
  Need(check, "outport", outport);
  Need(check, "workingBasePoint", workingBasePoint);
  Need(check, "startSandingPoint", startSandingPoint);
  Need(check, "middlePoint", middlePoint);
  Need(check, "workingBaseContainer", workingBaseContainer);
}

float SandingMachineGen_01::MovingDuration() const {
  return approximateNormalMovingDuration / SpeedController()->Speed();
}

void SandingMachineGen_01::OnInitialize() {
  sandingWorker->Slider().OnLerpValueChanged.Set<&SandingMachineGen_01::OnSlide>(this);
  sander->SetActive(false);
  SetWorksMaterial(materialSelector, {&workingBase->Owner()});
}

// ---- a board comes

void SandingMachineGen_01::OnUpdate(float /*deltaTime*/) {
  if (!isFree_ || board_ || !machineIO_->ShouldRequestInput()) return;
  isFree_ = false;
  GoToInput();
}

void SandingMachineGen_01::GoToInput() {
  const glm::vec3 place = sandingWorker->Owner().Position();
  std::vector<glm::vec3> way{inport->Position()};
  if (glm::distance(place, middlePoint->Position()) <= glm::distance(place, way.front())) {
    way.insert(way.begin(), middlePoint->Position());
  }
  sandingWorker->FollowWay(
      std::move(way), inport->Euler(), [this] { RequestSrcStorage(0); }, /*walk=*/true);
}

void SandingMachineGen_01::OnPackageInput(IPackage& package, std::int32_t /*requestId*/) {
  board_ = &package;
  isFree_ = false;
  auto* record = dynamic_cast<AProgressPackage*>(&package);
  isPaid_ = record && record->Progress() >= 1;  // before the game was loaded, and would be paid again
  if (record && !isPaid_) record->SetProgress(0);
  if (auto* board = dynamic_cast<SandingBoard*>(&package)) {
    board->ResetBothFacesProgress();
    board->SetUpToSandFaceByFace();
  }
  isPaid_ ? FetchFinished() : BringToTable();
}

/// It lies on the table, as others have left it.
void SandingMachineGen_01::FetchFinished() {
  AttachToParent(board_->Transform(), workingBaseContainer.Get());
  sandingWorker->MoveToTargetThenRotate(
      workingBasePoint->Position(), workingBasePoint->Euler(), [this] { CarryOn(); },
      /*snapToRelativeAxis=*/false, /*walk=*/true);
}

void SandingMachineGen_01::BringToTable() {
  sandingWorker->Pickup(board_->Transform());
  const auto layDown = [this] {
    if (!board_) return;
    {
      const VisibleMove move(board_->Transform());
      AttachToParent(board_->Transform(), workingBaseContainer.Get());
    }
    sandingWorker->ReleasePackage();
    sandingWorker->MoveToTargetThenRotate(
        startSandingPoint->Position(), startSandingPoint->Euler(), [this] { Sand(); },
        /*snapToRelativeAxis=*/false, /*walk=*/true);
  };
  sandingWorker->MoveToTargetThenRotate(workingBasePoint->Position(), workingBasePoint->Euler(), layDown,
                                        /*snapToRelativeAxis=*/false, /*walk=*/false);
}

// ---- it gets smooth. Whatever happens before both faces are, it begins anew: its record waits until then.

void SandingMachineGen_01::Sand() {
  if (auto* board = dynamic_cast<SandingBoard*>(board_)) board->ResetHeadUp();
  sander->SetActive(true);
  sandingWorker->TriggerSandAnimation();
  Extensions::Delay(*this, 0.5f, [this] {
    sandingWorker->Slider().LerpToOne(ProcessDuration() / 2, [this] { SandOtherFace(); });
  });
}

void SandingMachineGen_01::SandOtherFace() {
  if (auto* board = dynamic_cast<SandingBoard*>(board_)) board->FlipTheBoard();
  Extensions::Delay(*this, 0.5f, [this] {
    sandingWorker->Slider().LerpToZero(ProcessDuration() / 2, [this] { CarryOn(); });
  });
}

void SandingMachineGen_01::OnSlide() {
  if (auto* board = dynamic_cast<SandingBoard*>(board_)) {
    board->UpdateVisualByProgress(sandingWorker->Slider().LerpValue());
  }
}

// ---- it leaves

void SandingMachineGen_01::CarryOn() {
  if (!board_) return;
  output_ = machineIO_->SpawnOutputPackage();
  if (!output_) return;
  CopyTransform(output_->Transform(), board_->Transform());
  board_->Transform().SetActive(false);
  sandingWorker->Pickup(output_->Transform());
  sander->SetActive(false);
  if (!isPaid_) processingRewardGiver_->GiveProcessGold(*board_);
  if (auto* record = dynamic_cast<AProgressPackage*>(board_)) record->SetProgress(1);
  sandingWorker->MoveToTargetThenRotate(
      outport->Position(), outport->Euler(), [this] { RequestDstStorage(*output_, 0); },
      /*snapToRelativeAxis=*/false, /*walk=*/false);
}

void SandingMachineGen_01::OnPackageOutput(std::int32_t /*requestId*/) {
  isFree_ = true;
  output_ = nullptr;
  machineIO_->RemoveLast(true, *std::exchange(board_, nullptr));
  sandingWorker->ReleasePackage();
}

void SandingMachineGen_01::RevertPackages() {
  MachineGeneration::RevertPackages();
  if (output_) std::exchange(output_, nullptr)->DoDestroy();
  if (board_) std::exchange(board_, nullptr)->Transform().SetLocalRotation({1, 0, 0, 0});
}
