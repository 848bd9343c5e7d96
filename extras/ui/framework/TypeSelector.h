#pragma once
#include <string>

#include "engine/reflect/Type.h"

namespace Corvane {

/// Chooses a described type by its name.
struct TypeSelector {
  DESCRIBED(TypeSelector)

  std::string name;

  /// Null for an unknown one.
  const engine::Type* Type() const { return engine::Type::Named(name); }
};

}  // namespace Corvane
