#include "model/values/MonoValue.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(MonoValue) { type.Field<&MonoValue::OnAfterValueChanged>("OnAfterValueChanged"); }
DESCRIBE(MonoBool) { type.Method<&MonoBool::Toggle>("Toggle"); }
DESCRIBE(MonoInt) {}
DESCRIBE(MonoFloat) {}
DESCRIBE(MonoDouble) {}
DESCRIBE(MonoColor) {}
DESCRIBE(MonoString) {}
DESCRIBE(MonoVector2) {}
DESCRIBE(MonoVector3) {}

}  // namespace ElbrinExtra::DataArchitecture
