#include "screens/workshop/ConstructionView_LifeCycle.h"

#include "engine/reflect/Describe.h"
#include "engine/reflect/Shared.h"
#include "utility/runtime/ObjectExtensions.h"
#include "workshop/ConstructionView.h"

DESCRIBE(ConstructionView_LifeCycle) {}

void ConstructionView_LifeCycle::Setup(const engine::Value& data) {
  LifeCycleView::Setup(data);
  Show(engine::Shared<Construction>(data));
}
void ConstructionView_LifeCycle::TearDown() {
  LifeCycleView::TearDown();
  Show(nullptr);
}
void ConstructionView_LifeCycle::Show(std::shared_ptr<Construction> construction) {
  auto* view = ElbrinExtra::ObjectExtensions::AutoGetAndCache(this, view_, true);
  if (view) view->SetConstruction(std::move(construction));
}
