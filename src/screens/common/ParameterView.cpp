#include "screens/common/ParameterView.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(ParameterView) {
  type.Property<&ParameterView::ValueX60>("ValueX60");
  type.Method<&ParameterView::TriggerChangeAll>("TriggerChangeAll");
}

void ParameterView::Listen(bool listen) {
  if (Data()) Follow<&ParameterView::OnParameterChanged>(Data()->Changed, this, listen);
}

void ParameterView::OnParameterChanged(Idle::IParameter& /*parameter*/) { TriggerChanged(FlagStatic); }

}  // namespace Corvane
