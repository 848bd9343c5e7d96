#include "utility/triggers/TruthGate.h"

#include "engine/reflect/Describe.h"

namespace Tavomir {

DESCRIBE(TruthGate) {
  type.Field<&TruthGate::Trigger>("Trigger");
  type.Property<&TruthGate::A, &TruthGate::SetA>("A");
  type.Property<&TruthGate::B, &TruthGate::SetB>("B");
  type.Property<&TruthGate::OnlyA, &TruthGate::SetOnlyA>("OnlyA");
  type.Property<&TruthGate::OnlyB, &TruthGate::SetOnlyB>("OnlyB");
}
DESCRIBE(AndTrigger) { type.Field<&AndTrigger::dontTriggerIfAnyFalse>("dontTriggerIfAnyFalse"); }
DESCRIBE(OrTrigger) {
  type.Field<&OrTrigger::dontTriggerIfBothFalse>("dontTriggerIfBothFalse");
  type.Method<&OrTrigger::SetA>("SetA");
  type.Method<&OrTrigger::SetB>("SetB");
}

void TruthGate::SetA(bool v) {
  a_ = v;
  Tell();
}
void TruthGate::SetB(bool v) {
  b_ = v;
  Tell();
}

void TruthGate::Tell() {
  const bool result = Combine(a_, b_);
  if (result || !TellsOnlyTrue()) Trigger(result);
}

}  // namespace Tavomir
