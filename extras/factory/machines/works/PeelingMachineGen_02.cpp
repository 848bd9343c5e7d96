#include "factory/machines/works/PeelingMachineGen_02.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/MachineProcessingRewardGiver.h"
#include "factory/machines/works/LogMeasure.h"
#include "factory/machines/works/PeelingLog.h"
#include "factory/machines/works/PeelingMachineCarrier.h"
#include "factory/machines/works/PeelingMachineCuttingBoard.h"
#include "factory/machines/works/PeelingMachinePusher.h"
#include "factory/machines/works/PeelingMachineRoller.h"
#include "factory/machines/works/PeelingMachineRotatingMouth.h"
#include "factory/machines/works/PeelingMachineSawBlade.h"
#include "utility/runtime/TransformUtilities.h"

using namespace engine;
using Tavomir::Utilities::AttachToParent;

DESCRIBE(PeelingMachineGen_02) {
  type.Field<&PeelingMachineGen_02::carrier>("carrier");
  type.Field<&PeelingMachineGen_02::cuttingBoard>("cuttingBoard");
  type.Field<&PeelingMachineGen_02::rotatingMouth>("rotatingMouth");
  type.Field<&PeelingMachineGen_02::pusher>("pusher");
  type.Field<&PeelingMachineGen_02::roller>("roller");
  type.Field<&PeelingMachineGen_02::gradientMap>("gradientMap");
}

// ---- pace

float PeelingMachineGen_02::NormalInputCarryingDuration() const { return carrier->NormalDuration(); }
float PeelingMachineGen_02::NormalOutputCarryingDuration() const {
  return cuttingBoard->carrier->NormalDuration();
}
float PeelingMachineGen_02::NormalDuration() const {
  return NormalInputCarryingDuration() + NormalOutputCarryingDuration() + NormalCuttingDuration +
         NormalPushingDuration + NormalRollingDuration;
}
float PeelingMachineGen_02::SpeedScale() const { return NormalDuration() / std::max(TotalDuration(), 0.01f); }

void PeelingMachineGen_02::SetSpeedScale() {
  carrier->SetSpeedScale(CarryingSpeedScale());
  cuttingBoard->carrier->SetSpeedScale(CarryingSpeedScale());
  cuttingBoard->sawBlade->Duration = CuttingDuration();
  pusher->Duration = PushingDuration();
}
void PeelingMachineGen_02::UpdateSpeed() {
  MachineGeneration::UpdateSpeed();
  SetSpeedScale();
}

// ---- setting up

void PeelingMachineGen_02::OnInitialize() {
  calculator_ = Make<PeelingMachineProgressCalculator>();
  calculator_->Setup(*carrier, *rotatingMouth);
  calculator_->OnProgress = [this](float distance) {
    if (waiting_.empty() || !waiting_[0] || waiting_[0]->Progress() >= PeelingLog::kHalfHasLeft) return;
    waiting_[0]->SetProgress(std::min(1.0f, distance / Tavomir::Utilities::Max(waiting_[0]->Size())));
  };
  carrier->OnReachedTheEnd.Set<&PeelingMachineGen_02::HandleOnCarrierReachedTheEnd>(this);
  carrier->OnUpdate.Set<&PeelingMachineGen_02::OnCarrierMoving>(this);
  SetSpeedScale();
  waitToAttachCarrierToGear_.Start([this] {
    waitToAttachCarrierToGear_.Reset();
    carrier->Run();
    carrier->AttachCarrierToGear();
  });
  Run();
}

void PeelingMachineGen_02::Run() {
  carrier->ResetToDefault();
  carrier->Run();
  carrier->AttachCarrierToGear();
  nextPackage_ = true;
  cuttingBoard->carrier->ResetToDefault();
  cuttingBoard->carrier->Run();
  pusher->ResetToDefault();
  rotatingMouth->Rotate();
}

// ---- a log

void PeelingMachineGen_02::OnUpdate(float /*deltaTime*/) {
  if (!nextPackage_ || !machineIO_->ShouldRequestInput()) return;
  nextPackage_ = false;
  RequestSrcStorage(0);
}

void PeelingMachineGen_02::OnPackageInput(IPackage& package, std::int32_t requestId) {
  auto* log = dynamic_cast<AProgressPackage*>(&package);
  if (!log) return;
  if (requestId < 0) nextPackage_ = false;  // it is here already
  if (log->Progress() < PeelingLog::kHalfHasLeft) log->SetProgress(0);
  if (auto* peeled = dynamic_cast<PeelingLog*>(log)) {
    peeled->SetBlendindMode(0);
    peeled->SetGradientMap(gradientMap);
  }
  waiting_.push_back(log);
  if (waiting_.size() == 1) LayDown(*log);
}

void PeelingMachineGen_02::LayDown(AProgressPackage& log) {
  AttachToParent(log.Owner(), &carrier->Owner());
  waitToAttachCarrierToGear_.Signal1();
}

void PeelingMachineGen_02::OnCarrierMoving() {
  const bool rides = !waiting_.empty() && waiting_[0];
  calculator_->OnCarrierMoving(rides ? Tavomir::Utilities::Max(waiting_[0]->Size()) : 0);
}

void PeelingMachineGen_02::HandleOnCarrierReachedTheEnd() {
  calculator_->Reset();
  carrier->ResetToDefault();
  carrier->Pause();
  if (waiting_.empty()) return waitToAttachCarrierToGear_.Signal2();
  waitToAttachCarrierToGear_.Reset();
  currentPackage_ = waiting_.front();
  waiting_.erase(waiting_.begin());
  AttachToParent(currentPackage_->Owner(), &cuttingBoard->carrier->Owner());
  if (!waiting_.empty()) LayDown(*waiting_.front());
  cuttingBoard->Cut([this] { OnCut(); });
}

/// Of a log of which one half has left already, only the other is made.
void PeelingMachineGen_02::OnCut() {
  if (!currentPackage_) return;
  const bool isWhole = currentPackage_->Progress() < PeelingLog::kHalfHasLeft;
  package1_ = MakeHalf(cuttingBoard->carrier->Owner(), -LogMeasure(2.5f));
  if (isWhole) firstHalf_ = MakeHalf(roller->Owner(), LogMeasure(2.5f));
  currentPackage_->Owner().SetActive(false);
  if (!isWhole) return ShipRest();
  processingRewardGiver_->GiveProcessGold(*currentPackage_);
  if (firstHalf_) RollAway(*firstHalf_, kFirstHalf);
}

IPackage* PeelingMachineGen_02::MakeHalf(SceneObject& parent, float alongLog) {
  IPackage* half = machineIO_->SpawnOutputPackage();
  if (!half) return nullptr;
  const SceneObject& log = currentPackage_->Owner();
  half->Transform().SetParent(&parent);
  half->Transform().SetPosition(log.Position() + log.Forward() * alongLog);
  half->Transform().SetLocalRotation({1, 0, 0, 0});
  return half;
}

void PeelingMachineGen_02::RollAway(IPackage& half, Push id) {
  pusher->Push();
  roller->Roll(pusher->Owner().Right(), [this, &half, id] { RequestDstStorage(half, id); });
}

/// The carriage takes the other half to its end, from where it rolls away as well.
void PeelingMachineGen_02::ShipRest() {
  nextPackage_ = true;
  cuttingBoard->SlideCarrierToTheEnd([this] {
    if (!package1_) return;
    const glm::vec3 place = package1_->Transform().Position();
    const glm::quat rotation = package1_->Transform().Rotation();
    package1_->Transform().SetParent(&roller->Owner());
    package1_->Transform().SetPose(place, rotation);
    RollAway(*package1_, kRest);
  });
}

void PeelingMachineGen_02::OnPackageOutput(std::int32_t requestId) {
  if (requestId == kFirstHalf) {
    firstHalf_ = nullptr;
    if (currentPackage_) currentPackage_->SetProgress(PeelingLog::kHalfHasLeft);
    roller->ResetToDefault();
    ShipRest();
  } else if (requestId == kRest) {
    package1_ = nullptr;
    if (AProgressPackage* log = std::exchange(currentPackage_, nullptr).Get()) {
      machineIO_->RemoveLast(true, *log);
    }
    roller->ResetToDefault();
    cuttingBoard->carrier->ResetToDefault();
    waitToAttachCarrierToGear_.Signal2();
  }
}

void PeelingMachineGen_02::RevertPackages() {
  MachineGeneration::RevertPackages();
  for (IPackage** half : {&firstHalf_, &package1_}) {
    if (*half) std::exchange(*half, nullptr)->DoDestroy();
  }
  currentPackage_ = nullptr;
  waiting_.clear();
}
