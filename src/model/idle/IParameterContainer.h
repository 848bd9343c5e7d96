#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/reflect/Type.h"

namespace Corvane::Idle {

class IParameter;

/// Something that offers nodes by name, so that files can link them.
class IParameterContainer {
  DESCRIBED(IParameterContainer)

 public:
  virtual ~IParameterContainer() = default;
  virtual std::vector<std::string> Keys() const = 0;
  virtual IParameter* Get(std::string_view key) const = 0;  // or null
};

/// Links that wait for a condition.
class IConditionalParameterActivator {
 public:
  virtual ~IConditionalParameterActivator() = default;
  virtual void ConditionalParametersActivation() = 0;
};

}  // namespace Corvane::Idle
