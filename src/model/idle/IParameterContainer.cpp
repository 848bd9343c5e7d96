#include "model/idle/IParameterContainer.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

DESCRIBE(IParameterContainer) {}

IParameter* IParameterContainer::Missing(std::string_view key) const {
  Logger::Error("ParameterUtils", "Cannot find property {0} in {1}", key, engine::TypeName(typeid(*this)));
  return nullptr;
}

}  // namespace Corvane::Idle
