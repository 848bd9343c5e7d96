#pragma once
#include <memory>
#include <vector>

#include "screens/outdoor/WorkerView.h"
#include "ui/framework/SubViewList.h"

namespace Corvane::Idle {
class World;
}

/// The people in the forests of a world: those who fell trees, then those who plant them. A world may lack
/// either.
class WorkerListData : public engine::Object, public Corvane::ISubViewListData {
  DESCRIBED(WorkerListData, engine::Object, Corvane::ISubViewListData)

 public:
  WorkerListData() = default;
  explicit WorkerListData(Corvane::Idle::World& world);

  Corvane::Idle::World* World() const { return world_; }
  const std::vector<AWorkerGroupData*>& WorkerGroups() const { return groups_; }
  const std::vector<std::shared_ptr<WorkerViewData>>& WorkerViewDatas() const { return workers_; }
  // For a view of their own; null without such people.
  std::shared_ptr<WorkerViewData> ChopperViewData() const { return choppers_; }
  std::shared_ptr<WorkerViewData> PlanterViewData() const { return planters_; }
  const WorkerListData* ViewListDataReference() const { return this; }

  const engine::Type& ElementType() const override { return engine::TypeOf<WorkerViewData>(); }
  std::int32_t Count() const override { return static_cast<std::int32_t>(workers_.size()); }
  engine::Value Get(std::int32_t i) const override { return workers_.at(static_cast<std::size_t>(i)); }

 private:
  Corvane::Idle::World* world_ = nullptr;  // an asset, as its groups are
  std::vector<AWorkerGroupData*> groups_;
  std::vector<std::shared_ptr<WorkerViewData>> workers_;
  std::shared_ptr<WorkerViewData> choppers_, planters_;
};

/// Lists the workers of the current world for as long as it is enabled.
class WorkerListView : public Corvane::LifeCycleView<WorkerListData> {
  DESCRIBED(WorkerListView, Corvane::LifeCycleView<WorkerListData>)

 public:
  void OnEnable() override;
  void OnDisable() override { TearDown(); }
};
