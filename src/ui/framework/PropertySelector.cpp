/*
 * Resolves a property of a container type by name, among those that carry the identifier mark.
 * Identifiers are formed the same way for listing and for lookup, so a listed one can be found
 * again.
 */
#include "ui/framework/PropertySelector.h"

#include "utility/runtime/Logger.h"
#include "utility/runtime/ReflectionUtils.h"

namespace Corvane {

DESCRIBE(APropertySelector) { type.Field<&APropertySelector::name>("name"); }

namespace {

using Mark = PropertyIdentifierAttribute;

std::string IdentifierOf(const engine::Accessor& property, const Mark& mark) {
  return mark.name.empty() ? property->name : mark.name;
}

}  // namespace

std::vector<APropertySelector::Pair> APropertySelector::PairsOf(const engine::Type& container) {
  return ReflectionUtils::GetInstanceAttributedProperties<Mark>(container);
}

std::vector<std::string> APropertySelector::IdentifiersOf(const engine::Type& container) {
  std::vector<std::string> identifiers;
  for (const auto& [property, mark] : PairsOf(container)) {
    identifiers.push_back(IdentifierOf(property, *mark));
  }
  return identifiers;
}

const engine::Accessor& APropertySelector::Property() const {
  // Once found, the property stays, even if name changes later.
  if (property_) return property_;
  for (const auto& [property, mark] : PairsOf(ContainerType())) {
    if (IdentifierOf(property, *mark) != name) continue;
    // The first match wins. A failed search stores nothing, so the next call tries again.
    property_ = property;
    return property_;
  }
  Logger::Error<APropertySelector>("Property {0} not found in {1}", name, ContainerType().FullName());
  return property_;
}

}  // namespace Corvane
