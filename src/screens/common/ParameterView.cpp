#include "screens/common/ParameterView.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(ParameterView) {
  type.Property<&ParameterView::ValueX60>("ValueX60");
  type.Method<&ParameterView::TriggerChangeAll>("TriggerChangeAll");
}

void ParameterView::Setup(const engine::Value& data) {
  TearDown();
  LifeCycleView::Setup(data);
  if (Data()) Data()->Changed.Set<&ParameterView::OnParameterChanged>(this);
}

void ParameterView::TearDown() {
  LifeCycleView::TearDown();
  if (Data()) Data()->Changed.Remove<&ParameterView::OnParameterChanged>(this);
}

void ParameterView::OnParameterChanged(Idle::IParameter& /*parameter*/) { TriggerChanged(FlagStatic); }

}  // namespace Corvane
