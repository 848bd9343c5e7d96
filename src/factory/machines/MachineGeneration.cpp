#include "factory/machines/MachineGeneration.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "factory/logistics/IPackage.h"
#include "factory/logistics/StorageRequest.h"
#include "factory/machines/IMachineDataGenUsage.h"
#include "factory/machines/IMachineIO.h"
#include "factory/machines/MachineProcessor.h"
#include "factory/machines/SpeedController.h"
#include "model/idle/IParameter.h"

using namespace ElbrinExtra::ObjectExtensions;

DESCRIBE(MachineGeneration) {}
DESCRIBE(EmptyMachineGeneration) {}

MachineProcessor* MachineProcessorSub::Machine() const { return AutoGetParentAndCache(this, machine_, true); }

SpeedController* MachineGeneration::SpeedController() const {
  return AutoGetAndCache(this, speedController_, true);
}
float MachineGeneration::TotalDuration() const { return machineSettings_->ProcessDuration().AsFloat(); }

float MachineGeneration::SpeedLerpFactor() const { return machineSettings_->SpeedLerpFactor(); }

void MachineGeneration::Setup(IMachineIO* io, IMachineDataGenUsage* settings,
                              MachineProcessingRewardGiver* rewardGiver) {
  machineIO_ = io;
  machineSettings_ = settings;
  processingRewardGiver_ = rewardGiver;
  MachineGeneration::UpdateSpeed();
}

void MachineGeneration::UpdateSpeed() { SpeedController()->UpdateSpeedViaLerpRange(SpeedLerpFactor()); }
void MachineGeneration::OnStartWork() {
  Corvane::Idle::IParameter* boost = machineSettings_->SpeedUpParameter();
  SpeedController()->Register(boost);
  if (boost) boost->Changed.Set<&MachineGeneration::OnBoostChanged>(this);
}
void MachineGeneration::OnStop() {
  SpeedController()->Unregister();
  Corvane::Idle::IParameter* boost = machineSettings_->SpeedUpParameter();
  if (boost) boost->Changed.Remove<&MachineGeneration::OnBoostChanged>(this);
}

void MachineGeneration::RevertPackages() {
  if (!lastDstRequest_) return;
  lastDstRequest_->Invalidate();
  engine::LogDetail("PushRequest: Invalidated");
}

void MachineGeneration::RequestSrcStorage(std::int32_t requestId) {
  machineIO_->RequestSrcStorage(requestId);
}

void MachineGeneration::RequestDstStorage(IPackage& package, std::int32_t requestId) {
  currentPushRequestId_ = requestId;
  lastDstRequest_ = machineIO_->RequestDstStorage(package, requestId);
}

void EmptyMachineGeneration::OnUpdate(float /*deltaTime*/) {
  if (isRequesting_ || !machineIO_->ShouldRequestInput()) return;
  isRequesting_ = true;
  RequestSrcStorage(0);
}

void EmptyMachineGeneration::OnPackageInput(IPackage& package, std::int32_t /*requestId*/) {
  package.Transform().SetParent(&Owner());
  package.Transform().SetLocalPosition({});
}
