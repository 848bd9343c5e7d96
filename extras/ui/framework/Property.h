#pragma once
#include <string>
#include <vector>

#include "utility/runtime/ReflectionUtils.h"

namespace Corvane {

/// Stands for a property of a TContainer that is a TProperty.
template <class TContainer, class TProperty> class Property {
 public:
  virtual ~Property() = default;
  virtual TProperty* Value() const = 0;

  /// The names of all that can hold one.
  static std::vector<std::string> Properties() {
    return ReflectionUtils::GetInstanceProperties(engine::TypeOf<TContainer>(), engine::TypeOf<TProperty>(),
                                                  true, false, false);
  }
};

}  // namespace Corvane
