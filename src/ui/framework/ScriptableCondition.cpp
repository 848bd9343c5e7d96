/*
 * Treats a list of conditions as one that is met when all of them are, and describes them as text.
 * Between Setup and TearDown it listens to each condition and passes a change on through Changed.
 */
#include "ui/framework/ScriptableCondition.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "ui/framework/CompoundConditions.h"

DESCRIBE(ScriptableCondition) { type.Field<&ScriptableCondition::conditions>("conditions"); }

bool ScriptableCondition::Meets() const {
  // An empty list is met.
  return std::all_of(conditions.begin(), conditions.end(),
                     [](const auto& condition) { return condition->Meets(); });
}

std::string ScriptableCondition::Description() const { return FirstFailing(conditions); }

std::vector<std::string> ScriptableCondition::Descriptions() const {
  std::vector<std::string> descriptions;
  for (const auto& condition : conditions) descriptions.push_back(condition->Description());
  return descriptions;
}

std::string ScriptableCondition::DetailedDescription() const {
  std::string text;
  for (const auto& condition : conditions) {
    text += (text.empty() ? "" : "\n") +
            engine::Format("{0}: {1} {2} {3} => {4}", condition->Description(),
                           condition->Valid() ? engine::ToText(condition->CurrentValue()) : std::string(),
                           engine::EnumName(condition->value.op), condition->value.value,
                           condition->NoneOrMeets());
  }
  return text;
}

void ScriptableCondition::Setup() {
  for (const auto& condition : conditions) {
    condition->Setup();
    condition->Listen<&ScriptableCondition::OnConditionChanged>(this, true);
  }
}

void ScriptableCondition::TearDown() {
  for (const auto& condition : conditions) {
    condition->TearDown();
    // Undoes the Listen of Setup, condition by condition, so the list should be the same in both.
    condition->Listen<&ScriptableCondition::OnConditionChanged>(this, false);
  }
}

void ScriptableCondition::OnConditionChanged(ValueCondition& condition) {
  // Raised when the changed condition is met, not when it stops being so. Others may still fail,
  // so a listener has to ask Meets for the whole.
  if (condition.Meets()) Changed(*this);
}
