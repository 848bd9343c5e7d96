#pragma once
#include <string>

#include "model/idle/IParameter.h"
#include "model/idle/IParameterContainer.h"

namespace Corvane::Idle {

/// Names a node: whose it is, and its key there. It finds the new node when its set was set up anew.
class ParameterSelector {
  DESCRIBED(ParameterSelector)

 public:
  engine::Ref<engine::Object> target;  // should be an IParameterContainer
  std::string key;

  IParameterContainer* Container() const;
  IParameter* Value() const;  // or null

 private:
  mutable engine::Ref<IParameterContainer> container_;
  mutable engine::Ref<IParameter> value_;
};

}  // namespace Corvane::Idle
