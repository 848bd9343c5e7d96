/*
 * Refuses a new value for a constant with a logged error, yet still raises Changed.
 */
#include "model/idle/Parameter.h"

#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

void ConstantParameter::SetValue(SecuredDouble /*value*/) {
  const std::string type = engine::TypeName(typeid(*this));
  Logger::Error(type, "Cannot change value of {0}", type);
  RaiseChanged();
}

}  // namespace Corvane::Idle
