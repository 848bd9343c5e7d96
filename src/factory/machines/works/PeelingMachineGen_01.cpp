#include "factory/machines/works/PeelingMachineGen_01.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/SpeedController.h"
#include "factory/machines/works/Dust.h"
#include "factory/machines/works/LogCarrier.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/Needs.h"
#include "factory/machines/works/PeelingLog.h"
#include "factory/machines/works/PeelingWorker.h"
#include "factory/machines/works/WorkingBase.h"
#include "factory/machines/works/WorksMaterial.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/TransformUtilities.h"

using namespace engine;

DESCRIBE(PeelingMachineGen_01) {
  type.Field<&PeelingMachineGen_01::materialSelector>("materialSelector");
  type.Field<&PeelingMachineGen_01::peelingWorker>("peelingWorker");
  type.Field<&PeelingMachineGen_01::peelingWorker2>("peelingWorker2");
  type.Field<&PeelingMachineGen_01::workingBase>("workingBase");
  type.Field<&PeelingMachineGen_01::logCarrier>("logCarrier");
  type.Field<&PeelingMachineGen_01::sawingDust>("sawingDust");
  type.Field<&PeelingMachineGen_01::inport>("inport");
  type.Field<&PeelingMachineGen_01::outport>("outport");
  type.Field<&PeelingMachineGen_01::NoCutting>("NoCutting");
  type.Field<&PeelingMachineGen_01::carryingTime>("carryingTime");
}

void PeelingMachineGen_01::Check(const ContentCheck& check) const {
  Need(check, "peelingWorker", peelingWorker);
  Need(check, "peelingWorker2", peelingWorker2);
  Need(check, "workingBase", workingBase);
  Need(check, "logCarrier", logCarrier);
  Need(check, "inport", inport);
  Need(check, "outport", outport);
}

float PeelingMachineGen_01::MovingDuration() const { return carryingTime / SpeedController()->Speed(); }
std::array<MachineWorker*, 2> PeelingMachineGen_01::Workers() const {
  return {peelingWorker.Get(), peelingWorker2.Get()};
}
LogCarrier& PeelingMachineGen_01::LogCarrier() const { return *logCarrier; }

// ---- setting up

void PeelingMachineGen_01::OnInitialize() {
  SpeedController()->OnSpeedChanged.Set<&PeelingMachineGen_01::OnSpeedChanged>(this);
  waitForSawing_.Start([this] { StartSawing(); });
  SetupWorker(*peelingWorker, 0);
  SetupWorker(*peelingWorker2, 1);
  peelingWorker->PeelingTask().OnTaskDone = [this] { Pay(); };
  OnSpeedChanged(SpeedController()->Speed());
  humanMachine_.Setup(*this, *this);
  SetupLook();
}

/// Both stand where they take the next log.
void PeelingMachineGen_01::SetupWorker(PeelingWorker& worker, std::int32_t number) {
  const float side = number == 0 ? 1.0f : -1.0f;
  const LocationData shippingTarget(outport->Position() - outport->Right() * (side * LogMeasure(2)),
                                    outport->Rotation());
  TaskEventListener* listener = number == 0 || !NoCutting ? this : nullptr;
  worker.Setup(
      *workingBase, number, listener, shippingTarget, [this, &worker] { OnShipped(worker); },
      number == 0 ? "male_saw+" : "male_saw-");
  const auto ends = logCarrier->LogEnds();
  const glm::vec3 toEnd =
      inport->Right() * (side * glm::distance(ends[0]->Position(), ends[1]->Position()) / 2);
  worker.Owner().SetPose(inport->Position() + toEnd, LookRotation(-toEnd));
}

void PeelingMachineGen_01::SetupLook() {
  if (sawingDust) sawingDust->Owner().SetPosition(workingBase->Owner().Position());
  StopDust(sawingDust);
  SetWorksMaterial(materialSelector, {&workingBase->Owner()});
}

void PeelingMachineGen_01::OnSpeedChanged(float /*speed*/) {
  peelingWorker->SetPeelingTime(peelingDuration());
  peelingWorker2->SetPeelingTime(peelingDuration());
}
void PeelingMachineGen_01::UpdateSpeed() {
  MachineGeneration::UpdateSpeed();
  OnSpeedChanged(SpeedController()->Speed());
}

// ---- a log

void PeelingMachineGen_01::OnUpdate(float /*deltaTime*/) { humanMachine_.Update(); }

void PeelingMachineGen_01::OnPackageInput(IPackage& package, std::int32_t /*requestId*/) {
  if (auto* log = dynamic_cast<PeelingLog*>(&package)) log->SetBlendindMode(1);
  auto* log = dynamic_cast<AProgressPackage*>(&package);
  isPaid_ = log && log->Progress() >= 1;
  if (isPaid_ && NoCutting) return humanMachine_.BringFinishedToDst(*log, *workingBase, *outport);
  if (log && !isPaid_) log->SetProgress(0);
  humanMachine_.BringIntoWork(package, *workingBase);
}

void PeelingMachineGen_01::OnTaskProgress(MachineNamespace::Worker& owner, float progress) {
  AProgressPackage* log = humanMachine_.CurrentPackage.Get();
  if (log && !isPaid_ && &owner == peelingWorker.Get()) log->SetProgress(progress);
}

void PeelingMachineGen_01::OnTaskDone(MachineNamespace::Worker& owner) {
  if (NoCutting) return humanMachine_.BringToDst(*outport);
  GoToSaw(owner);
}

void PeelingMachineGen_01::Pay() {
  if (humanMachine_.CurrentPackage && !isPaid_)
    processingRewardGiver_->GiveProcessGold(*humanMachine_.CurrentPackage);
}

void PeelingMachineGen_01::OnPackageOutput(std::int32_t requestId) {
  if (!NoCutting) {
    halves_[static_cast<std::size_t>(requestId - 1)] = nullptr;
    arrived_.erase(arrived_.begin());
    Workers()[static_cast<std::size_t>(requestId - 1)]->TriggerIdleAnimation();
    humanMachine_.CurrentPackage->SetProgress(PeelingLog::kHalfHasLeft);
    if (halves_[0] || halves_[1]) return PushHalf();
    for (MachineWorker* worker : Workers()) worker->ResetToDefault();
  }
  humanMachine_.OnPackageOutput();
  humanMachine_.MoveToSrc();
}

void PeelingMachineGen_01::RevertPackages() {
  MachineGeneration::RevertPackages();
  for (IPackage*& half : halves_) {
    if (half) std::exchange(half, nullptr)->DoDestroy();
  }
  arrived_.clear();
  humanMachine_.RevertPackages();
}

// ---- in two halves

void PeelingMachineGen_01::GoToSaw(MachineNamespace::Worker& worker) {
  const SceneObject& bench = workingBase->Owner();
  const glm::vec3 toPlace = bench.Forward() * (worker.id == 0 ? 1.0f : -1.0f);
  worker.MoveToTargetThenRotate(
      bench.Position() + toPlace * LogMeasure(3), ToEuler(LookRotation(-toPlace)),
      [this] { waitForSawing_.Signal(); }, /*snapToRelativeAxis=*/false, /*walk=*/true);
}

void PeelingMachineGen_01::StartSawing() {
  waitForSawing_.Reset();
  Extensions::Delay(*this, 0.26f / logCarrier->SpeedScale(), [this] {
    StartDust(sawingDust);
    peelingWorker->TriggerSawAnimation();
    peelingWorker2->TriggerSawAnimation();
    Extensions::Delay(*this, sawingDuration(), [this] {
      StopDust(sawingDust);
      AProgressPackage* log = humanMachine_.CurrentPackage.Get();
      if (!log) return;
      GoShipping(*peelingWorker);
      if (log->Progress() < PeelingLog::kHalfHasLeft) GoShipping(*peelingWorker2);
    });
  });
}

void PeelingMachineGen_01::GoShipping(PeelingWorker& worker) {
  humanMachine_.CurrentPackage->Owner().SetActive(false);
  IPackage* half = machineIO_->SpawnOutputPackage();
  if (!half) return;
  halves_[static_cast<std::size_t>(worker.id)] = half;
  Tavomir::Utilities::AttachToParent(half->Transform(), &workingBase->Owner());
  worker.PickUpSomething(half->Transform(), [&worker] {
    worker.SwitchTask();
    worker.Process(0);
  });
}

void PeelingMachineGen_01::OnShipped(PeelingWorker& worker) {
  worker.TriggerCarryIdleAnimation();
  arrived_.push_back(worker.id);
  if (arrived_.size() == 1) PushHalf();
}

/// One after the other: a later request would take the place of one that still waits.
void PeelingMachineGen_01::PushHalf() {
  if (arrived_.empty()) return;
  const std::int32_t whose = arrived_.front();
  RequestDstStorage(*halves_[static_cast<std::size_t>(whose)], whose + 1);
}
