#include "model/idle/ParameterSelector.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(ParameterSelector) {
  type.Field<&ParameterSelector::target>("target");
  type.Field<&ParameterSelector::key>("key");
}

IParameterContainer* ParameterSelector::Container() const {
  return dynamic_cast<IParameterContainer*>(target.Get());
}

IParameter* ParameterSelector::Value() const {
  const IParameterContainer* container = Container();
  return container ? container->Get(key) : nullptr;
}

}  // namespace Corvane::Idle
