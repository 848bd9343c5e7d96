#include "model/values/RuntimeSet.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(RuntimeSet) {}
DESCRIBE(RuntimeSceneObjectSet) {}

}  // namespace ElbrinExtra::DataArchitecture
