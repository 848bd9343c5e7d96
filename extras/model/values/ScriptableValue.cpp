#include "model/values/ScriptableValue.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ScriptableValue) { type.Field<&ScriptableValue::OnAfterValueChanged>("OnAfterValueChanged"); }
DESCRIBE(ScriptableBool) {}
DESCRIBE(ScriptableInt) {}
DESCRIBE(ScriptableFloat) {}
DESCRIBE(ScriptableDouble) {}
DESCRIBE(ScriptableColor) {}
DESCRIBE(ScriptableString) {}
DESCRIBE(ScriptableVelmarObject) {}
DESCRIBE(ScriptableVector2) {}
DESCRIBE(ScriptableVector3) {}

}  // namespace ElbrinExtra::DataArchitecture
