#pragma once
#include "factory/machines/works/MillingMachineGen_02.h"

/// The saw on the carriage takes off the four sides of a log, which turns in between. Whoever has brought it
/// waits, and carries the cant on.
class SquareMillingMachineGen_02 : public MillingMachineGen_02 {
  DESCRIBED(SquareMillingMachineGen_02, MillingMachineGen_02)

 public:
  float sawBladeVerticalPos = 0;                          // each cut is lower by a log less twice that
  engine::Ref<engine::SceneObject> blade;                 // the line along the cut follows it
  std::vector<engine::Ref<engine::SceneObject>> corners;  // on the way from the bench to where cants go

  SquareMillingMachineGen_02();

  void Check(const engine::ContentCheck& check) const override;
  void OnPackageOutput(std::int32_t requestId) override;

 protected:
  std::int32_t MillingNum() const override { return 4; }
  bool CarryingWorkerShouldWaitForOutput() const override { return true; }
  float MillingOffset() const override;
  void PrepareLog(IPackage& log) override;
  void ShipSawnLog() override;
  void OnStartSlideToTheEnd(bool isLast) override;
  void OnSlidedToTheEnd(float progress) override;

 private:
  static constexpr std::int32_t kCant = 100;

  void CarryCantOn();
};
