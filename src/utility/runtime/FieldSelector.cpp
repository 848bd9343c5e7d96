#include "utility/runtime/FieldSelector.h"

#include "engine/object/Log.h"
#include "utility/runtime/ReflectionUtils.h"

DESCRIBE(AnyFieldSelector) { type.Field<&AnyFieldSelector::name>("name"); }

namespace {
std::string Identifier(const engine::Accessor& field, const FieldIdentifierAttribute& attribute) {
  return attribute.name.value_or(field->name);
}
}  // namespace

std::vector<AnyFieldSelector::Pair> AnyFieldSelector::PairsOf(const engine::Type& container) {
  return ReflectionUtils::GetInstanceAttributedFields<FieldIdentifierAttribute>(container);
}

std::vector<std::string> AnyFieldSelector::IdentifiersOf(const engine::Type& container) {
  std::vector<std::string> identifiers;
  for (const auto& [field, attribute] : PairsOf(container))
    identifiers.push_back(Identifier(field, *attribute));
  return identifiers;
}

engine::Accessor AnyFieldSelector::FieldOf(const engine::Type& container) const {
  if (field_) return field_;
  for (const auto& [field, attribute] : PairsOf(container)) {
    if (Identifier(field, *attribute) == name) return field_ = field;
  }
  engine::LogError("Property " + name + " not found in " + container.FullName());
  return {};
}
