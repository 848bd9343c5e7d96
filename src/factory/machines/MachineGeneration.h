#pragma once
#include <cstdint>
#include <memory>

#include "engine/content/IChecked.h"
#include "engine/reflect/Type.h"
#include "factory/machines/IndoorSub.h"

class IMachineDataGenUsage;
class IMachineIO;
class IPackage;
class MachineProcessingRewardGiver;
class MachineProcessor;
class SpeedController;
class StorageRequest;
namespace Corvane::Idle {
class IParameter;
}

/// The base of what stands in a machine and needs its input and output.
class MachineProcessorSub : public MachineGroupSub {
 public:
  MachineProcessor* Machine() const;

 private:
  mutable engine::Ref<MachineProcessor> machine_;
};

/// The works of a machine, as they are at one stage of its evolution. They ask for packages, work on them,
/// are paid for each step, and push what they have made. Their life: Setup, OnInitialize, OnPackageInput for
/// each package that already lies in the machine (with the id -1), OnStartWork, then OnUpdate in each frame;
/// OnStop, and RevertPackages before others take their place.
class MachineGeneration : public MachineProcessorSub, public engine::IChecked {
  DESCRIBED(MachineGeneration, engine::Component)

 public:
  virtual void Setup(IMachineIO* io, IMachineDataGenUsage* settings,
                     MachineProcessingRewardGiver* rewardGiver);
  virtual void OnInitialize() = 0;
  virtual void OnStartWork();
  virtual void OnUpdate(float deltaTime) = 0;
  virtual void OnStop();
  /// Gives up what is unfinished. Inputs stay in the machine.
  virtual void RevertPackages();
  virtual void OnPackageInput(IPackage& package, std::int32_t requestId) = 0;
  virtual void OnPackageOutput(std::int32_t requestId) = 0;
  virtual void UpdateSpeed();
  void Check(const engine::ContentCheck& /*check*/) const override {}

  /// Of the last push that was asked for, the only one that is still wanted.
  std::int32_t CurrentPushRequestId() const { return currentPushRequestId_; }
  float TotalDuration() const;  // in seconds
  float SpeedLerpFactor() const;
  ::SpeedController* SpeedController() const;

 protected:
  void RequestSrcStorage(std::int32_t requestId);
  void RequestDstStorage(IPackage& package, std::int32_t requestId);

  // They belong to the machine, which lives longer than its works.
  IMachineIO* machineIO_ = nullptr;
  IMachineDataGenUsage* machineSettings_ = nullptr;
  MachineProcessingRewardGiver* processingRewardGiver_ = nullptr;

 private:
  /// A boost makes the seconds fewer as well.
  void OnBoostChanged(Corvane::Idle::IParameter& /*parameter*/) { UpdateSpeed(); }

  mutable engine::Ref<::SpeedController> speedController_;
  std::shared_ptr<StorageRequest> lastDstRequest_;
  std::int32_t currentPushRequestId_ = -1;
};

/// Stands where a machine has no works yet: it takes one package and keeps it.
class EmptyMachineGeneration : public MachineGeneration {
  DESCRIBED(EmptyMachineGeneration, MachineGeneration)

 public:
  void OnInitialize() override {}
  void OnUpdate(float deltaTime) override;
  void OnStop() override {}
  void OnPackageInput(IPackage& package, std::int32_t requestId) override;
  void OnPackageOutput(std::int32_t /*requestId*/) override {}

 private:
  bool isRequesting_ = false;
};
