#include "ui/framework/IValueTrigger.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

DESCRIBE(IValueTrigger) {}

std::string IValueTrigger::GetDescription(int category, double value) const {
  const std::vector<std::string> names = CategoryNames();
  const auto index = static_cast<std::size_t>(category);
  return engine::Format("{0}: {1}", index < names.size() ? names[index] : std::string(), value);
}

std::pair<bool, std::string> IValueTrigger::Validate(int /*category*/, double /*value*/) const {
  return {true, {}};
}
