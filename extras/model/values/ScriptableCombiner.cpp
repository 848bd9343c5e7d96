#include "model/values/ScriptableCombiner.h"

#include <unordered_set>

#include "engine/object/Log.h"

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ScriptableCombinerFloat) {}
DESCRIBE(ScriptableCombinerDouble) {}

std::string detail::FormulaString(CombinerType type, const std::string& constant,
                                  const std::string& combined) {
  switch (type) {
    case CombinerType::Sum:
      return engine::Format("{0} + sum(variables) = {1}", constant, combined);
    case CombinerType::Product:
      return engine::Format("{0} * product(variables) = {1}", constant, combined);
    case CombinerType::SubOneSum:
      return engine::Format("{0} + sum(variables - 1) = {1}", constant, combined);
    case CombinerType::AddOneProduct:
      return engine::Format("{0} * product(variables + 1) = {1}", constant, combined);
  }
  return {};
}

namespace {

/// `seen` holds those from which no way leads to the goal.
std::string WayTo(const engine::Object& goal, const engine::Object& from,
                  std::unordered_set<const engine::Object*>& seen) {
  const auto* combiner = dynamic_cast<const ICombiner*>(&from);
  if (!combiner || !seen.insert(&from).second) return {};
  for (const engine::Object* input : combiner->ObjectVariables()) {
    if (input == &from) continue;  // its own last value, which is no ring
    const std::string way = input == &goal ? goal.ToString() : WayTo(goal, *input, seen);
    if (!way.empty()) return from.ToString() + " - " + way;
  }
  return {};
}

}  // namespace

std::string detail::RingThrough(const engine::Object& combiner) {
  std::unordered_set<const engine::Object*> seen;
  return WayTo(combiner, combiner, seen);
}

template <class Input, class T> T ScriptableCombiner<Input, T>::GetCombinedValue() const {
  T result = constant;
  for (const auto& variable : variables) {
    if (!variable) continue;
    const T value = variable->Value();
    if (type == CombinerType::Sum) result += value;
    if (type == CombinerType::Product) result *= value;
    if (type == CombinerType::SubOneSum) result += value - 1;
    if (type == CombinerType::AddOneProduct) result *= value + 1;
  }
  return result;
}

template <class Input, class T> void ScriptableCombiner<Input, T>::SetValue(const T&) {
  engine::LogError("You can't change combiner value directly. Instead this will recalculate.", this);
  Recalculate();
}

template <class Input, class T> void ScriptableCombiner<Input, T>::Setup() {
  for (const auto& variable : variables) {
    if (variable && variable.Get() != this) {
      variable->OnValueChanged.template Set<&ScriptableCombiner::Recalculate>(this);
    }
  }
}
template <class Input, class T> void ScriptableCombiner<Input, T>::CleanUp() {
  for (const auto& variable : variables) {
    if (variable) variable->OnValueChanged.template Remove<&ScriptableCombiner::Recalculate>(this);
  }
}

template <class Input, class T>
std::vector<engine::Object*> ScriptableCombiner<Input, T>::ObjectVariables() const {
  std::vector<engine::Object*> objects;
  for (const auto& variable : variables) {
    if (variable) objects.push_back(variable.Get());
  }
  return objects;
}

template <class Input, class T>
void ScriptableCombiner<Input, T>::Check(const engine::ContentCheck& check) const {
  const std::string ring = detail::RingThrough(*this);
  if (!ring.empty()) check.report("its variables lead back to it: " + ring);
}

template class ScriptableCombiner<ScriptableFloat, float>;
template class ScriptableCombiner<ScriptableDouble, double>;

}  // namespace ElbrinExtra::DataArchitecture
