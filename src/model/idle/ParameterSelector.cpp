#include "model/idle/ParameterSelector.h"

#include "engine/reflect/Describe.h"

namespace Corvane::Idle {

DESCRIBE(IParameterContainer) {}

DESCRIBE(ParameterSelector) {
  type.Field<&ParameterSelector::target>("target");
  type.Field<&ParameterSelector::key>("key");
}

IParameterContainer* ParameterSelector::Container() const {
  if (!container_) container_ = dynamic_cast<IParameterContainer*>(target.Get());
  return container_.Get();
}

IParameter* ParameterSelector::Value() const {
  if (!value_) {
    const IParameterContainer* container = Container();
    value_ = container ? container->Get(key) : nullptr;
  }
  return value_.Get();
}

}  // namespace Corvane::Idle
