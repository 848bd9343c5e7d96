#include "model/idle/AbstractEvaluator.h"

#include <algorithm>

#include "utility/runtime/Logger.h"

namespace Corvane::Idle {

void AbstractEvaluator::Add(IParameter* input) {
  const auto& inputs = Inputs();
  if (std::find(inputs.begin(), inputs.end(), input) != inputs.end()) {
    Logger::Error(engine::TypeName(typeid(*this)), "[{0}] already contains {1}", Description(),
                  input->Description());
    return;
  }
  if (!Attach(*input)) return;
  Renew();
}

void AbstractEvaluator::Remove(IParameter* input) {
  if (input) Detach(*input);
  Renew();
}

void AbstractEvaluator::RemoveAll() {
  while (!Inputs().empty()) Detach(*Inputs().back());
  Renew();
}

void AbstractEvaluator::SetValue(SecuredDouble /*value*/) {
  Logger::Error(engine::TypeName(typeid(*this)), "Setting value for Evaluator is not allowed");
}

void AbstractEvaluator::TriggerChanged(IParameter& parameter) { Tell(parameter); }

std::string AbstractEvaluator::ListedAs(std::string_view prefix) const {
  std::string text(prefix);
  for (const IParameter* input : Inputs()) {
    if (input != Inputs().front()) text += ",";
    text += input->Description();
  }
  return text + ")";
}

double AbstractEvaluator::Sum() const {
  double sum = 0;
  for (const IParameter* input : Inputs()) sum += input->Value();
  return sum;
}

OneSumEvaluator::OneSumEvaluator(std::string name, SecuredDouble constant)
    : SumEvaluator(std::move(name)), constant_(engine::Make<Parameter>("Constant", constant)) {
  Add(constant_.get());
}

double ProductEvaluator::Compute() const {
  double product = 1;
  for (const IParameter* input : Inputs()) product *= input->Value();
  return product;
}

double AdaptProductEvaluator::Compute() const {
  double above = 0;
  for (const IParameter* input : Inputs()) {
    const double value = input->Value();
    above += value > 1 ? value - 1 : 0;
  }
  return 1 + above;
}

double SumInversedEvaluator::Compute() const {
  double sum = 0;
  for (const IParameter* input : Inputs()) sum += 1 / double{input->Value()};
  return sum;
}

double MaxEvaluator::Compute() const {
  if (Inputs().empty()) return defaultValue_;
  double most = kMostNegative;
  for (const IParameter* input : Inputs()) {
    if (const double value = input->Value(); most < value) most = value;
  }
  return most;
}

double MinEvaluator::Compute() const {
  if (Inputs().empty()) return defaultValue_;
  double least = kMostPositive;
  for (const IParameter* input : Inputs()) {
    if (const double value = input->Value(); least > value) least = value;
  }
  return least;
}

double AverageEvaluator::Compute() const {
  return Inputs().empty() ? 0 : Sum() / static_cast<double>(Inputs().size());
}

double NonZeroAverageEvaluator::Compute() const {
  double sum = 0, count = 0;
  for (const IParameter* input : Inputs()) {
    const double value = input->Value();
    if (value == 0) continue;
    sum += value;
    ++count;
  }
  return count > 0 ? sum / count : 0;
}

double FirstNonZeroEvaluator::Compute() const {
  for (const IParameter* input : Inputs()) {
    if (const double value = input->Value(); value != 0) return value;
  }
  return Stored();
}

}  // namespace Corvane::Idle
