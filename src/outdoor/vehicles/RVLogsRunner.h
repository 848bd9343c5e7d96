#pragma once
#include "app/assets/AssetSelector.h"
#include "engine/routine/Routine.h"
#include "model/values/EventedValue.h"
#include "progression/RewardRunner.h"

class IntervalReward;
class RVLogsTruck;
class RewardManager;
namespace ElbrinExtra::Pathing {
class SimplePath;
}

/// Sends a truck with the free logs that the player was promised, again and again until he has them all. Only
/// what lies in the log yard counts as brought: a trip that ends with the game begins anew.
class RVLogsRunner : public RewardRunnerSub {
  DESCRIBED(RVLogsRunner, engine::Component)

 public:
  AssetSelector truckSelector;
  engine::Ref<ElbrinExtra::Pathing::SimplePath> path;
  std::int32_t targetPathIndex = 0;  // the point of the path where the truck unloads

  RewardManager* Manager() const;  // null outside a world
  IntervalReward* Reward() const;
  ElbrinExtra::DataArchitecture::EventedInt* LogsCount() const;
  bool IsTruckActive() const { return isTruckActive_; }

  void OnWorldInitCompleted() override;
  void OnWorldShutdown() override;
  void OnEnable() override { Begin(); }

 private:
  void Begin();
  void TryProvide();
  std::int32_t NextLoad() const;
  engine::Routine Trip(std::int32_t logs);

  engine::Ref<RVLogsTruck> truck_;
  bool isTruckActive_ = false;
};
