#pragma once
#include <memory>

#include "engine/reflect/Type.h"
#include "outdoor/OutdoorSub.h"

class Tree;
class TreeData;
class TreeSlotGroup;

/// A place for one tree.
class TreeSlot : public ForestSub {
  DESCRIBED(TreeSlot, engine::Component)

 public:
  TreeSlotGroup* SlotGroup() const;
  ::Tree* Tree() const { return tree_.Get(); }  // null when it is empty

  /// Shows this tree in place of the present one.
  void SpawnTree(const std::shared_ptr<TreeData>& data);
  /// A seedling of the kind that is selected for the forest, unless a tree stands there.
  void Plant();
  void OnManualUpdate(float dt);

 private:
  engine::Ref<::Tree> tree_;
  mutable engine::Ref<TreeSlotGroup> slotGroup_;
};
