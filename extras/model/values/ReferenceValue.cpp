#include "model/values/ReferenceValue.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ReferenceValue) { type.Field<&ReferenceValue::useConstant>("useConstant"); }

}  // namespace ElbrinExtra::DataArchitecture
