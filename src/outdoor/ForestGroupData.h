#pragma once
#include <vector>

#include "app/world/AWorldManager.h"

class ForestData;
class ForestGroupParameters;
class TreeSpecies;

/// The forests of a world, and what can grow there.
class ForestGroupData : public AWorldManager {
  DESCRIBED(ForestGroupData, AWorldManager)

 public:
  std::vector<engine::Ref<ForestData>> forestDatas;
  std::vector<engine::Ref<::TreeSpecies>> treeSpecies;
  engine::Ref<ForestGroupParameters> parameters;

  /// The first; null without any.
  ::TreeSpecies* BaseTreeSpecies() const { return treeSpecies.empty() ? nullptr : treeSpecies.front().Get(); }

  std::string Key() const override { return "ForestGroupData"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
};
