#include "ui/framework/CompoundConditions.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "utility/runtime/Logger.h"

DESCRIBE(ICondition) {}

DESCRIBE(CompoundConditions) {
  type.Field<&CompoundConditions::mode>("mode");
  type.Field<&CompoundConditions::conditions>("conditions");
}

std::string FirstFailing(const std::vector<std::shared_ptr<ValueCondition>>& conditions) {
  for (const auto& condition : conditions) {
    if (!condition->Meets()) return condition->Description();
  }
  return {};
}

bool CompoundConditions::Meets() const {
  const auto meets = [](const auto& condition) { return condition->Meets(); };
  return mode == EvaluationMode::Any ? std::any_of(conditions.begin(), conditions.end(), meets)
                                     : std::all_of(conditions.begin(), conditions.end(), meets);
}

std::string CompoundConditions::Description() const { return FirstFailing(conditions); }

void CompoundConditions::Setup() {
  valid_ = true;
  for (const auto& condition : conditions) {
    condition->Setup();
    if (condition->Valid()) {
      condition->Changed.Add<&CompoundConditions::OnConditionChanged>(this);
    } else {
      valid_ = false;
      Logger::Error<CompoundConditions>("Invalid sub condition");
    }
  }
}

void CompoundConditions::TearDown() {
  for (const auto& condition : conditions) {
    condition->TearDown();
    condition->Changed.Remove<&CompoundConditions::OnConditionChanged>(this);
  }
}

void CompoundConditions::OnConditionChanged(ValueCondition& /*condition*/) { Changed(*this); }

void CompoundConditions::Log() const {
  std::string lines;
  for (const auto& condition : conditions) lines += (lines.empty() ? "" : "\n\t") + condition->Description();
  Logger::_Log<CompoundConditions>("Meets: {0}\n\t{1}", Meets(), lines);
}
