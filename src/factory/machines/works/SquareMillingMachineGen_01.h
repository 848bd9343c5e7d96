#pragma once
#include "factory/machines/works/LongSawGeneration.h"

/// Two people carry a log to the bench, saw off its sides one after the other, and carry the cant on.
class SquareMillingMachineGen_01 : public LongSawGeneration {
  DESCRIBED(SquareMillingMachineGen_01, LongSawGeneration)

 public:
  engine::Ref<engine::SceneObject> outport;  // where they set cants down
  std::int32_t numBoards = 3;                // strokes for each log

  SquareMillingMachineGen_01() { carryingTime = 20; }

  void Check(const engine::ContentCheck& check) const override;
  /// Each log begins anew, however far others have come with it. One that is a cant leaves at once.
  void OnPackageInput(IPackage& package, std::int32_t requestId) override;
  void OnPackageOutput(std::int32_t requestId) override;

  void OnTaskProgress(MachineNamespace::Worker& owner, float progress) override;
  void OnTaskDone(MachineNamespace::Worker& owner) override;

 protected:
  std::int32_t StrokesPerLog() const override { return numBoards; }
  float StrokeDuration() const override { return ProcessDuration() / 4; }
  void Begin() override;
};
