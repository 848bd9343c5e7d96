#include "ui/framework/AuthoredValueTriggers.h"

#include <algorithm>
#include <set>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/core/Lookups.h"

DESCRIBE(AuthoredValue) {
  type.Field<&AuthoredValue::category>("category");
  type.Field<&AuthoredValue::value>("value");
}

namespace {
void TellAll(IValueTrigger& trigger) {
  const int count = static_cast<int>(trigger.CategoryNames().size());
  for (int i = 0; i < count; ++i) trigger.ValueChanged(i, trigger.GetCategoryValue(i));
}
}  // namespace

DESCRIBE(ManualValueTrigger) {
  type.Field<&ManualValueTrigger::values>("values");
  type.Method<&ManualValueTrigger::TriggerAll>("TriggerAll");
}

std::vector<std::string> ManualValueTrigger::CategoryNames() const {
  std::set<std::string> names;
  for (const Value& value : values) names.insert(value.category);
  return {names.begin(), names.end()};
}

double ManualValueTrigger::GetCategoryValue(int category) const {
  const std::vector<std::string> names = CategoryNames();
  if (category < 0 || category >= static_cast<int>(names.size())) return -1;
  return std::find_if(
             values.begin(), values.end(),
             [&](const Value& value) { return value.category == names[static_cast<std::size_t>(category)]; })
      ->value;
}

std::string ManualValueTrigger::GetDescription(int category, double value) const {
  return engine::Format("Category {0}: {1}", category, value);
}

void ManualValueTrigger::TriggerAll() { TellAll(*this); }

DESCRIBE(ScriptableValueTrigger) {
  type.Field<&ScriptableValueTrigger::values>("values");
  type.Method<&ScriptableValueTrigger::ChangeAll>("ChangeAll");
}

std::vector<std::string> ScriptableValueTrigger::CategoryNames() const {
  std::vector<std::string> names;
  for (const Value& value : values) names.push_back(value.category);
  return names;
}

double ScriptableValueTrigger::GetCategoryValue(int category) const {
  return ElbrinExtra::TryGet(values, category).value;
}

void ScriptableValueTrigger::ChangeAll() { TellAll(*this); }
