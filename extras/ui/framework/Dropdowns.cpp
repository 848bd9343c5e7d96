#include "ui/framework/Dropdowns.h"

#include <stdexcept>

#include "engine/canvas/Dropdown.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace Corvane {

DESCRIBE(AbstractDropdown) { type.Field<&AbstractDropdown::dropdown>("dropdown"); }
DESCRIBE(EnumPropertyDropdown) {}

void AbstractDropdown::SetUp() {
  if (dropdown) dropdown->SetOptions(Options());
}

void EnumPropertyDropdown::SetUp(engine::Object* newTarget, const engine::Accessor& newProperty) {
  const engine::Type* values = newProperty->ValueType();
  if (!values || values->Kind() != engine::ValueKind::Enum) {
    throw std::invalid_argument(engine::Format("{0} is not an enum field", newProperty->name));
  }
  target = newTarget;
  property = newProperty;
  SetUp();
}

std::vector<std::string> EnumPropertyDropdown::Options() const {
  std::vector<std::string> names;
  if (!property) return names;
  for (const engine::EnumEntry& entry : property->ValueType()->EnumEntries()) names.push_back(entry.name);
  return names;
}

}  // namespace Corvane
