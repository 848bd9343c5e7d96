#pragma once
#include "ui/framework/SubViewList.h"
#include "workshop/Construction.h"
#include "workshop/ConstructionManagerView.h"

using ConstructionListViewData = Corvane::SimpleSubViewListData<Construction>;

/// What a workshop builds.
class ConstructionListView : public ConstructionManagerView {
  DESCRIBED(ConstructionListView, ConstructionManagerView)

 public:
  std::vector<std::shared_ptr<Construction>> AllConstructions() const;
  /// As they are when it is asked.
  std::shared_ptr<ConstructionListViewData> SubView_All() const;
  bool HasConstruction() const { return !AllConstructions().empty(); }
};

/// Fills its subviews from the view above it.
class ConstructionListView_SubBridge : public Corvane::LifeCycleView<ConstructionListView> {
  DESCRIBED(ConstructionListView_SubBridge, Corvane::LifeCycleView<ConstructionListView>)

 public:
  void ReSetup();
  void OnEnable() override { ReSetup(); }
  void OnDisable() override { TearDown(); }
};
