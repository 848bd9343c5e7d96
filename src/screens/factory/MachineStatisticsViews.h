#pragma once
#include "factory/machines/MachineStatistics.h"
#include "ui/framework/LifeCycleView.h"

/// A group or chain in the statistics of the factory.
class MachineGroupStatisticsView : public Corvane::LifeCycleView<MachineGroupStatisticsData> {
  DESCRIBED(MachineGroupStatisticsView, Corvane::LifeCycleView<MachineGroupStatisticsData>)

 public:
  bool Unlocked() const { return Data() && Data()->Unlocked(); }
};

/// A machine in its row.
class MachineStatisticsView : public Corvane::LifeCycleView<MachineStatisticsData> {
  DESCRIBED(MachineStatisticsView, Corvane::LifeCycleView<MachineStatisticsData>)

 public:
  bool Unlocked() const;
};
