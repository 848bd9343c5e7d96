#include "model/values/MonoVelmarObject.h"

namespace ElbrinExtra::DataArchitecture {
DESCRIBE(MonoVelmarObject) {}
}  // namespace ElbrinExtra::DataArchitecture
