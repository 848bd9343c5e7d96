#pragma once
#include "engine/object/Event.h"
#include "factory/machines/works/MachineWorker.h"
#include "factory/machines/works/MillingTask.h"

class WorkingBase;

/// One of two who pull a long saw through a log.
class MillingWorker : public MachineWorker {
  DESCRIBED(MillingWorker, MachineWorker)

 public:
  engine::Ref<engine::SceneObject> handUpTransform;  // where his hands are while he saws

  using MachineWorker::Setup;
  /// `offset` is his side of the log, in the space of the bench; he looks across to the other one. Both get
  /// the same signal for each stroke. The listener hears of one of them only. `sawHash` is how he saws.
  void Setup(MachineNamespace::TaskEventListener* listener, std::int32_t number,
             const WorkingBase& workingBase, std::int32_t millingNum, engine::Event<>& signalTask,
             glm::vec3 offset, std::function<void()> onReady, engine::AnimationName sawHash);
  void Process(float progress) override { millingTask_.Start(progress); }
  /// The end of the log at which he begins, in the space of the bench.
  static glm::vec3 CalculateStartPoint(const WorkingBase& workingBase);

  /// The hand that holds the saw.
  engine::SceneObject& HandTransform();
  engine::SceneObject* HandUpTransform() const { return handUpTransform.Get(); }
  float MillingDuration() const { return millingTask_.millingDuration; }
  void SetMillingDuration(float seconds) { millingTask_.millingDuration = seconds; }

  void TriggerSawAnimation();
  /// Between two strokes.
  void HoldSaw();

 private:
  void OnSignal() { millingTask_.OnSignal(); }

  engine::AnimationName sawHash_ = 0;
  MillingTask millingTask_;
};
