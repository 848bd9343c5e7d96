#include "utility/runtime/ExecuteInNextFrame.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/OtherDelays.h"

DESCRIBE(ExecuteInNextFrame) {
  type.Field<&ExecuteInNextFrame::onExecute>("onExecute");
  type.Method<&ExecuteInNextFrame::Execute>("Execute");
}

void ExecuteInNextFrame::Execute() {
  Tavomir::Utilities::DoInNextFrame(*this, [this] { onExecute(); });
}
