#include "utility/triggers/BoolsCombiner.h"

#include "engine/reflect/Describe.h"

DESCRIBE(BoolsCombiner) {
  type.Field<&BoolsCombiner::combineOnEnable>("combineOnEnable");
  type.Field<&BoolsCombiner::defaultValue>("defaultValue");
  type.Field<&BoolsCombiner::combine>("combine");
  type.Field<&BoolsCombiner::targets>("targets");
  type.Field<&BoolsCombiner::onCombine>("onCombine");
  type.Property<&BoolsCombiner::IsTrue>("IsTrue");
  type.Method<&BoolsCombiner::Combine>("Combine");
  type.Method<&BoolsCombiner::Combine>("Combine_2");
}

bool BoolsCombiner::IsTrue() const {
  std::vector<bool> truths;
  for (const auto& target : targets) {
    const engine::Value value = target.Value();
    if (const bool* truth = value.As<bool>()) truths.push_back(*truth);
  }
  return truths.empty() ? defaultValue : ElbrinExtra::LogicOperatorTypeUtils::Combine(combine, truths);
}

void BoolsCombiner::OnEnable() {
  if (combineOnEnable) Combine();
}
