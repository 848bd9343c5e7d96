#pragma once
#include <vector>

#include "engine/reflect/Type.h"
#include "outdoor/OutdoorSub.h"

class CommonStorage;
class ForestData;
class TreeSlotGroup;

/// One forest of the scene, with its trees and its piles of logs. A fence stands around it until the player
/// has bought it.
class Forest : public ForestGroupSub {
  DESCRIBED(Forest, engine::Component)

 public:
  engine::Ref<engine::SceneObject> fence;
  engine::Ref<engine::SceneObject> treeOrderer;  // in its space, trees are counted row by row; none: its own
  const engine::SceneObject& TreeOrderer() const { return treeOrderer ? *treeOrderer : Owner(); }

  ForestData* Data() const { return data_.Get(); }
  /// Its place in the group gives the data; null when there are none.
  ForestData* InstantData() const;
  /// Those of each stage side by side, in the order in which they are to be worked.
  const std::vector<engine::Ref<TreeSlotGroup>>& SlotGroups() const;
  const std::vector<engine::Ref<CommonStorage>>& LogStorages() const;
  bool IsWorkable() const;

  void Setup(ForestData* data);
  /// Grows its trees.
  void ManualUpdate(float dt);
  /// One of its trees has not matured. Without any, it has nothing to do.
  void AwaitGrowth() { isGrowing_ = true; }

  void OnWorldInit() override;
  void OnDestroy() override;

 private:
  void SetupStorages();
  void SetupTrees();
  void Listen(bool listen);
  void OnForestActiveChanged();
  void OnSlotGroupStageChanged(TreeSlotGroup* group);
  void SortGroups(const TreeSlotGroup& justChanged);

  engine::Ref<ForestData> data_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<TreeSlotGroup> slotGroups_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<CommonStorage> logStorages_;
  bool isGrowing_ = false;
};
