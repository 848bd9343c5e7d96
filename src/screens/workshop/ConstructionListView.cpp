#include "screens/workshop/ConstructionListView.h"

#include "engine/reflect/Describe.h"
#include "workshop/ConstructionManager.h"

DESCRIBE(ConstructionListView) {
  type.Property<&ConstructionListView::SubView_All>("SubView_All");
  type.Property<&ConstructionListView::HasConstruction>("HasConstruction");
}
DESCRIBE(ConstructionListView_SubBridge) { type.Method<&ConstructionListView_SubBridge::ReSetup>("ReSetup"); }

std::vector<std::shared_ptr<Construction>> ConstructionListView::AllConstructions() const {
  return Manager() ? Manager()->Constructions() : std::vector<std::shared_ptr<Construction>>();
}
std::shared_ptr<ConstructionListViewData> ConstructionListView::SubView_All() const {
  return engine::Make<ConstructionListViewData>(AllConstructions());
}

void ConstructionListView_SubBridge::ReSetup() {
  TearDown();
  auto* view = Enabled() ? Owner().GetInParents<ConstructionListView>(true) : nullptr;
  if (view) Setup(view);
}
