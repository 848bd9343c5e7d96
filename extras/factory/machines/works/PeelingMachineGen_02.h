#pragma once
#include <vector>

#include "engine/render/Texture.h"
#include "factory/machines/MachineGeneration.h"
#include "factory/machines/works/PeelingMachineProgressCalculator.h"
#include "utility/runtime/WaitForBoth.h"

class AProgressPackage;
class PeelingMachineCarrier;
class PeelingMachineCuttingBoard;
class PeelingMachinePusher;
class PeelingMachineRoller;
class PeelingMachineRotatingMouth;

/// Needs nobody: a carriage takes a log through the turning head, a saw cuts it in two, and the halves are
/// pushed off and roll away, one after the other.
class PeelingMachineGen_02 : public MachineGeneration {
  DESCRIBED(PeelingMachineGen_02, MachineGeneration)

 public:
  engine::Ref<PeelingMachineCarrier> carrier;
  engine::Ref<PeelingMachineCuttingBoard> cuttingBoard;
  engine::Ref<PeelingMachineRotatingMouth> rotatingMouth;
  engine::Ref<PeelingMachinePusher> pusher;
  engine::Ref<PeelingMachineRoller> roller;
  engine::Ref<engine::Texture> gradientMap;  // how the bark goes

  static constexpr float NormalCuttingDuration = 1, NormalPushingDuration = 0.5f, NormalRollingDuration = 2;

  // Seconds at speed 1: to the saw, from there to the end, and for all that happens to a log.
  float NormalInputCarryingDuration() const;
  float NormalOutputCarryingDuration() const;
  float NormalDuration() const;
  // At the speed that it has.
  float DesiredDuration() const { return TotalDuration(); }
  float CuttingDuration() const { return NormalCuttingDuration / SpeedScale(); }
  float PushingDuration() const { return NormalPushingDuration / SpeedScale(); }
  float SpeedScale() const;
  float CarryingSpeedScale() const { return SpeedScale(); }
  void SetSpeedScale();
  void Run();

  void OnInitialize() override;
  void OnUpdate(float deltaTime) override;
  void OnStop() override {}
  void OnPackageInput(IPackage& package, std::int32_t requestId) override;
  void OnPackageOutput(std::int32_t requestId) override;
  void RevertPackages() override;
  void UpdateSpeed() override;

 private:
  enum Push { kRest = 1, kFirstHalf = 2 };

  void LayDown(AProgressPackage& log);
  void OnCarrierMoving();
  void HandleOnCarrierReachedTheEnd();
  void OnCut();
  IPackage* MakeHalf(engine::SceneObject& parent, float alongLog);
  void RollAway(IPackage& half, Push id);
  void ShipRest();

  Tavomir::WaitForBoth waitToAttachCarrierToGear_;  // for a log, and for the way to be free
  std::shared_ptr<PeelingMachineProgressCalculator> calculator_;
  std::vector<engine::Ref<AProgressPackage>> waiting_;  // the first one lies on the carriage
  engine::Ref<AProgressPackage> currentPackage_;        // the one that is sawn
  IPackage* firstHalf_ = nullptr;
  IPackage* package1_ = nullptr;  // the half that leaves last
  bool nextPackage_ = false;      // one may be asked for
};
