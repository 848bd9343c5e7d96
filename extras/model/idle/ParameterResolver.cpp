#include "model/idle/ParameterResolver.h"

#include "engine/object/Log.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Corvane::Idle {

DESCRIBE(ParameterResolver::Step) {
  type.Field<&Step::type>("type");
  type.Field<&Step::property>("property");
}
DESCRIBE(ParameterResolver) {
  type.Field<&ParameterResolver::path>("path");
  type.Field<&ParameterResolver::steps>("steps");
}

void ParameterResolver::Step::Setup() const {
  const engine::Type* found = type.Type();
  if (!found || !found->Find(property))
    engine::LogError(engine::Format("No filed {0} of type {1}", property, type.name));
}

}  // namespace Corvane::Idle
