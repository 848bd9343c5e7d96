#include "model/values/RuntimeSet.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(RuntimeSet) {}
DESCRIBE(RuntimeSceneObjectSet) {}
DESCRIBE(ScriptableEvent) { type.Method<&ScriptableEvent::InvokeMainEvent>("InvokeMainEvent"); }

}  // namespace ElbrinExtra::DataArchitecture
