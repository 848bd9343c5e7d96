#pragma once
#include "ui/framework/LifeCycleView.h"

class ForestStatisticsData;
class MachineGroupStatisticsData;
namespace Corvane::Idle {
class IParameter;
class World;
}  // namespace Corvane::Idle

/// What a whole factory earns.
class FactorySummeryData : public engine::Object {
  DESCRIBED(FactorySummeryData, engine::Object)

 public:
  using IParameter = Corvane::Idle::IParameter;

  explicit FactorySummeryData(Corvane::Idle::World* world) : world_(world) {}

  Corvane::Idle::World* World() const { return world_.Get(); }
  IParameter* Income() const;        // gold in a second, of all machines
  IParameter* GainPerLog() const;    // gold
  IParameter* OfflineLimit() const;  // seconds that are paid while the player is away
  /// What the bought products make of all gold; nothing in the world of an event.
  IParameter* PermanentMultiplier() const;

 private:
  engine::Ref<Corvane::Idle::World> world_;
};

/// The figures of a factory, from the forests to the last machine. Lines that it lacks are empty.
class FactoryStatisticsData : public engine::Object {
  DESCRIBED(FactoryStatisticsData, engine::Object)

 public:
  explicit FactoryStatisticsData(Corvane::Idle::World* world) : world_(world) {}

  Corvane::Idle::World* World() const { return world_.Get(); }
  std::shared_ptr<FactorySummeryData> Summery() const;
  std::shared_ptr<::ForestStatisticsData> ForestStatistics() const;
  Corvane::Idle::IParameter* FactoryProcessIncome() const;
  std::shared_ptr<MachineGroupStatisticsData> PeelingGroup() const;
  std::shared_ptr<MachineGroupStatisticsData> MillingLine_1() const { return Line(0); }
  std::shared_ptr<MachineGroupStatisticsData> MillingLine_2() const { return Line(1); }
  std::shared_ptr<MachineGroupStatisticsData> MillingLine_3() const { return Line(2); }

 private:
  std::shared_ptr<MachineGroupStatisticsData> Line(std::size_t index) const;

  engine::Ref<Corvane::Idle::World> world_;
};

namespace Corvane {

class FactorySummeryView : public LifeCycleView<FactorySummeryData> {
  DESCRIBED(FactorySummeryView, LifeCycleView<FactorySummeryData>)
};

class FactoryStatisticsView : public LifeCycleView<FactoryStatisticsData> {
  DESCRIBED(FactoryStatisticsView, LifeCycleView<FactoryStatisticsData>)
};

}  // namespace Corvane
