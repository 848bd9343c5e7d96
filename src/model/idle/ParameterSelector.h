#pragma once
#include <string>

#include "model/idle/IParameter.h"
#include "model/idle/IParameterContainer.h"

namespace Corvane::Idle {

/// Names a node: whose it is, and its key there. A set that is set up anew has new nodes.
class ParameterSelector {
  DESCRIBED(ParameterSelector)

 public:
  engine::Ref<engine::Object> target;  // should be an IParameterContainer
  std::string key;

  IParameterContainer* Container() const;
  IParameter* Value() const;  // or null
};

}  // namespace Corvane::Idle
