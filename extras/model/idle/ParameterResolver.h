#pragma once
#include <string>
#include <vector>

#include "engine/reflect/Type.h"
#include "ui/framework/TypeSelector.h"

namespace Corvane::Idle {

class IParameter;

/// Names the properties that lead from a manager to a parameter. Nobody follows them yet.
struct ParameterResolver {
  DESCRIBED(ParameterResolver)

  struct Step {
    DESCRIBED(Step)
    TypeSelector type;
    std::string property;

    /// Logs it if the type has no such property.
    void Setup() const;
  };

  std::string path;
  std::vector<Step> steps;

  IParameter* Resolve(engine::Object* /*manager*/) const { return nullptr; }
};

}  // namespace Corvane::Idle
