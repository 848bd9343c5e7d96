#include "screens/common/ParameterView.h"

#include "engine/reflect/Describe.h"
#include "ui/framework/Countdown.h"

namespace Corvane {

DESCRIBE(ParameterView) {
  type.Property<&ParameterView::ValueX60>("ValueX60");
  type.Property<&ParameterView::IsOn>("IsOn");
  type.Property<&ParameterView::Time>("Time");
  type.Method<&ParameterView::TriggerChangeAll>("TriggerChangeAll");
}

std::string ParameterView::Time() const { return Data() ? Countdown::Format(Data()->Value()) : ""; }

void ParameterView::Listen(bool listen) {
  if (Data()) Follow<&ParameterView::OnParameterChanged>(Data()->Changed, this, listen);
}

void ParameterView::OnParameterChanged(Idle::IParameter& /*parameter*/) { TriggerChanged(FlagStatic); }

}  // namespace Corvane
