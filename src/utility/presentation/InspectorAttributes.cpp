#include "utility/presentation/InspectorAttributes.h"

#include <algorithm>

namespace ElbrinExtra {

std::vector<const engine::Type*> InheritedTypeStringAttribute::Types() const {
  std::vector<const engine::Type*> types = engine::Type::All();
  std::erase_if(types, [this](const engine::Type* type) { return !type->Is(baseType); });
  return types;
}

}  // namespace ElbrinExtra
