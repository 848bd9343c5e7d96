#include "utility/triggers/StateToggler.h"

#include "engine/reflect/Describe.h"

DESCRIBE(StateToggler) {
  type.Field<&StateToggler::state>("state");
  type.Field<&StateToggler::index>("index");
  type.Field<&StateToggler::StateChangedEvent>("StateChangedEvent");
  type.Property<&StateToggler::IsToogle, &StateToggler::Toggle>("IsToogle");
  type.Method<&StateToggler::Toggle>("Toggle");
  type.Method<&StateToggler::ToggleTrue>("ToggleTrue");
  type.Method<&StateToggler::ToggleFalse>("ToggleFalse");
}

void StateToggler::Toggle(bool s) {
  if (s == state) return;
  state = s;
  StateChanged(this);
  StateChangedEvent(s);
}
