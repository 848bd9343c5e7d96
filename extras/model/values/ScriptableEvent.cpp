#include "model/values/ScriptableEvent.h"

#include "engine/reflect/Describe.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ScriptableEvent) { type.Method<&ScriptableEvent::InvokeMainEvent>("InvokeMainEvent"); }

}  // namespace ElbrinExtra::DataArchitecture
