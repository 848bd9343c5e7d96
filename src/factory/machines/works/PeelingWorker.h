#pragma once
#include "factory/machines/works/CarryingTask.h"
#include "factory/machines/works/MachineWorker.h"
#include "factory/machines/works/PeelingTask.h"

class WorkingBase;

/// One of two who peel a log. Each begins at his end of it and walks to its middle, one on either side.
class PeelingWorker : public MachineWorker, public MachineNamespace::TaskEventListener {
  DESCRIBED(PeelingWorker, MachineWorker)

 public:
  engine::Ref<engine::SceneObject> carryPointTransform;  // where lies what he has picked up
  float distanceToLog = 1;                               // in steps, from its middle
  float startPointOffset = 1;                            // how far beyond its end he begins
  engine::Ref<engine::ParticleSystem> peelingDust;

  using MachineWorker::Setup;
  /// `number` is 0 for the one at the right end of the bench, and 1 for the other. `listener` hears of his
  /// peeling. What he picks up he brings to `outPort`. `sawHash` is how he saws.
  void Setup(const WorkingBase& workingBase, std::int32_t number,
             MachineNamespace::TaskEventListener* listener, const LocationData& outPort,
             Action shippingTaskDone, engine::AnimationName sawHash);
  MachineNamespace::PeelingTask& PeelingTask() { return peelingTask_; }
  float PeelingTime() const { return peelingTask_.peelingTime; }
  void SetPeelingTime(float seconds) { peelingTask_.peelingTime = seconds; }

  /// Does what his task is: to peel, until he shall bring something away.
  void Process(float progress) override { Task()->Start(progress); }
  void ResetToDefault() override { SetTask(&peelingTask_); }
  void SwitchTask();
  void PickUpSomething(engine::SceneObject& t, Action action);

  engine::Ref<WorkerAvatarTransform> LHandTransform();
  engine::Ref<WorkerAvatarTransform> RHandTransform();
  /// The left one.
  engine::SceneObject& GetHandTransform();

  void TriggerSawAnimation() { AnimationHelper().SetAnimation(sawHash_); }
  void TriggerShaveAnimation() { AnimationHelper().SetAnimation("male_shave_wood"); }
  void TriggerCarryIdleAnimation() { AnimationHelper().SetAnimation("carry_idle"); }

  void OnTaskStart(MachineNamespace::Worker& /*owner*/) override {}
  void OnTaskProgress(MachineNamespace::Worker& /*owner*/, float /*progress*/) override {}
  void OnTaskDone(MachineNamespace::Worker& owner) override;

 protected:
  void Init() override;

 private:
  engine::AnimationName sawHash_ = 0;
  MachineNamespace::PeelingTask peelingTask_;
  CarryingTask shippingTask_;
  Action shippingTaskDone_;
};
