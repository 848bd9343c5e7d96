#pragma once
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredDouble.h"
#include "outdoor/OutdoorSub.h"

class TreeData;
class TreeSlot;
class TreeStage;

/// A tree of the scene. It looks as the stage that fits its record.
class Tree : public ForestSub {
  DESCRIBED(Tree, engine::Component)

 public:
  // Of any forest.
  static engine::Event<Tree*>& OnATreeMatured();
  static engine::Event<Tree*>& OnATreeCut();
  static engine::Event<Tree*>& OnATreeReplanted();

  engine::Event<> OnMatured, OnCut, OnReplanted;

  TreeData* Data() const { return data_.get(); }
  const std::shared_ptr<TreeData>& SharedData() const { return data_; }
  TreeSlot* Slot() const;
  const std::vector<engine::Ref<TreeStage>>& Stages() const;

  void Setup(std::shared_ptr<TreeData> data);
  void TryGrow(float deltaTime);
  void OnChopHit(SecuredDouble damage);
  void CutDown();
  void Replant();

  void OnDestroy() override;

 private:
  void Mature();
  void OnDataChanged(TreeData* data);
  void UpdateVisual();
  bool IsStageMatch(const TreeStage& stage) const;

  std::shared_ptr<TreeData> data_;  // its forest's, or its own when it was planted where no tree had been
  mutable engine::Ref<TreeSlot> slot_;
  mutable ElbrinExtra::ObjectExtensions::CachedList<TreeStage> stages_;
};
