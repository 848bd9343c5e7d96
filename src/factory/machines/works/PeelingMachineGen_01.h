#pragma once
#include <array>
#include <vector>

#include "app/assets/AssetSelector.h"
#include "engine/render/ParticleSystem.h"
#include "factory/machines/MachineGeneration.h"
#include "factory/machines/works/HumanMachineHelper.h"
#include "factory/machines/works/Task.h"

class PeelingWorker;

/// Two people carry a log to the bench, peel it, and carry it away. With cutting they saw it in two, and each
/// takes one half.
class PeelingMachineGen_01 : public MachineGeneration,
                             public IHumanMachineGenGetters,
                             public MachineNamespace::TaskEventListener {
  DESCRIBED(PeelingMachineGen_01, MachineGeneration)

 public:
  AssetSelector materialSelector;  // for the bench, if it shall have another one
  engine::Ref<PeelingWorker> peelingWorker, peelingWorker2;
  engine::Ref<::WorkingBase> workingBase;  // its box is that of a log
  engine::Ref<::LogCarrier> logCarrier;
  engine::Ref<engine::ParticleSystem> sawingDust;
  engine::Ref<engine::SceneObject> inport, outport;  // their x runs along the logs
  bool NoCutting = true;
  float carryingTime = 14.5f;  // seconds at speed 1 for all but the peeling itself

  float MovingDuration() const;
  /// What is left for the work on the bench; below 0 there is no time for it.
  float ProcessDuration() const { return TotalDuration() - MovingDuration(); }
  float peelingDuration() const { return ProcessDuration(); }
  float sawingDuration() const { return 0.435f * ProcessDuration(); }  // with cutting

  void Check(const engine::ContentCheck& check) const override;
  void OnInitialize() override;
  void OnUpdate(float deltaTime) override;
  void OnPackageInput(IPackage& package, std::int32_t requestId) override;
  void OnPackageOutput(std::int32_t requestId) override;
  void RevertPackages() override;
  void UpdateSpeed() override;

  void OnTaskStart(MachineNamespace::Worker& /*owner*/) override {}
  void OnTaskProgress(MachineNamespace::Worker& owner, float progress) override;
  void OnTaskDone(MachineNamespace::Worker& owner) override;

  std::array<MachineWorker*, 2> Workers() const override;
  engine::SceneObject& Inport() const override { return *inport; }
  ::LogCarrier& LogCarrier() const override;
  IMachineIO& MachineIO() const override { return *machineIO_; }
  void PushOutput(IPackage& package, std::int32_t id) override { RequestDstStorage(package, id); }

 private:
  void SetupWorker(PeelingWorker& worker, std::int32_t number);
  void SetupLook();
  void OnSpeedChanged(float speed);
  void Pay();

  void GoToSaw(MachineNamespace::Worker& worker);
  void StartSawing();
  void GoShipping(PeelingWorker& worker);
  void OnShipped(PeelingWorker& worker);
  void PushHalf();

  HumanMachineHelper humanMachine_;
  Tavomir::WaitForBoth waitForSawing_;
  bool isPaid_ = false;                // the log was peeled before these works began
  std::array<IPackage*, 2> halves_{};  // of a sawn log, by who carries them
  std::vector<std::int32_t> arrived_;  // whose half is at the output; the first one waits for room
};
