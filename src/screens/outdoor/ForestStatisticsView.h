#pragma once
#include "ui/framework/LifeCycleView.h"

class ChopperGroupData;
class ForestGroupData;
class PlanterGroupData;
class TreeData;
namespace Corvane::Idle {
class IParameter;
}

/// How the forests of a world do, and those who work there. A world may lack any of them.
class ForestStatisticsData : public engine::Object {
  DESCRIBED(ForestStatisticsData, engine::Object)

 public:
  ForestStatisticsData() = default;
  ForestStatisticsData(ForestGroupData* forests, ChopperGroupData* choppers, PlanterGroupData* planters);

  ForestGroupData* ForestsGroupData() const { return forests_.Get(); }
  ::ChopperGroupData* ChopperGroupData() const { return choppers_.Get(); }
  ::PlanterGroupData* PlanterGroupData() const { return planters_.Get(); }

  std::int32_t ForestCount() const;
  std::int32_t UnlockedForestCount() const;
  std::int32_t TreeCount() const;  // grown, in the forests that the player has
  std::int32_t TreeRoom() const;   // how many can grow there
  std::int32_t ChopperCount() const;
  std::int32_t ChopperCountMax() const;
  std::int32_t PlanterCount() const;
  std::int32_t PlanterCountMax() const;
  float ForestAreaTotal() const;
  float ForestArea() const;  // of those that the player has
  // The seconds from one tree to the next, for all of them together.
  Corvane::Idle::IParameter* ChopperSpeed() const;
  Corvane::Idle::IParameter* PlanterSpeed() const;

 private:
  engine::Ref<ForestGroupData> forests_;
  engine::Ref<::ChopperGroupData> choppers_;
  engine::Ref<::PlanterGroupData> planters_;
};

class ForestStatisticsView : public Corvane::LifeCycleView<ForestStatisticsData> {
  DESCRIBED(ForestStatisticsView, Corvane::LifeCycleView<ForestStatisticsData>)

 protected:
  void Listen(bool listen) override;

 private:
  void OnTreeChanged(TreeData* tree);
};
