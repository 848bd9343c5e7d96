#pragma once
#include <vector>

#include "app/world/AWorldManager.h"
#include "engine/object/Event.h"

class ForestParameters;
class StackStorageData;
class TreeData;
class TreeSpecies;

/// One forest. Its trees are all grown, and nobody fells them yet.
class ForestData : public AWorldManager {
  DESCRIBED(ForestData, AWorldManager)

 public:
  std::vector<engine::Ref<StackStorageData>> logStorageDatas;
  engine::Ref<TreeSpecies> treeSpecies;
  engine::Ref<ForestParameters> parameters;

  engine::Event<TreeData*> OnATreeCut, OnATreeReplant;

  std::string Key() const override { return "ForestData"; }
  void Wakeup(Corvane::Idle::World* world) override;
  void Begin() override;
  void Shutdown() override;
};
