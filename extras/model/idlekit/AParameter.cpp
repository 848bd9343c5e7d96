#include "model/idlekit/AParameter.h"

#include <algorithm>
#include <numeric>

namespace ElbrinExtra::Idle {

DESCRIBE(AParameter) {
  type.Field<&AParameter::name>("name");
  type.Property<&AParameter::Value>("Value");
}
DESCRIBE(Parameter) {}
DESCRIBE(AParameterCombiner) {}

void AParameter::InvokeChange() {
  dirty = true;
  OnValueChanged();
}

void Parameter::SetValue(const double& value) {
  if (value == value_) return;
  value_ = value;
  InvokeChange();
  dirty = false;
}

// ---- combiners

bool AParameterCombiner::AddParam(const std::shared_ptr<AParameter>& p) {
  if (!p || p.get() == this || p->DependsOn(*this)) return false;
  if (std::find(childs_.begin(), childs_.end(), p) != childs_.end()) return false;
  childs_.push_back(p);
  p->OnValueChanged.Set<&AParameter::InvokeChange>(this);
  InvokeChange();
  return true;
}
bool AParameterCombiner::RemoveParam(const std::shared_ptr<AParameter>& p) {
  const auto removed = p;  // perhaps an element of the list
  if (std::erase(childs_, removed) == 0) return false;
  removed->OnValueChanged.Remove<&AParameter::InvokeChange>(this);
  InvokeChange();
  return true;
}

const double& AParameterCombiner::Value() const {
  if (dirty) {
    calculated_ = CalculateValue();
    dirty = false;
  }
  return calculated_;
}
double AParameterCombiner::CalculateValue() const {
  std::vector<double> values;
  for (const auto& child : childs_) values.push_back(child->Value());
  return values.empty() ? 0 : Combine(values);
}
bool AParameterCombiner::DependsOn(const AParameter& other) const {
  return std::any_of(childs_.begin(), childs_.end(), [&other](const auto& child) {
    return child.get() == &other || child->DependsOn(other);
  });
}

double ParameterTypeExt::Combine(ParameterType type, const std::vector<double>& values) {
  const auto fold = [&values](double start, auto&& join) {
    return std::accumulate(values.begin(), values.end(), start, join);
  };
  const auto count = static_cast<double>(values.size());
  switch (type) {
    case ParameterType::Count:
      return count;
    case ParameterType::Min:
      return *std::min_element(values.begin(), values.end());
    case ParameterType::Max:
      return *std::max_element(values.begin(), values.end());
    case ParameterType::Sum:
      return fold(0, std::plus());
    case ParameterType::Average:
      return fold(0, std::plus()) / count;
    case ParameterType::BoostSum:
      return fold(1, [](double sum, double v) { return sum + v - 1; });
    case ParameterType::Product:
      return fold(1, std::multiplies());
    case ParameterType::AddOneProduct:
      return fold(1, [](double product, double v) { return product * (v + 1); });
    case ParameterType::Value:
      break;
  }
  return 0;
}

std::shared_ptr<AParameter> ParameterTypeExt::CreateInstance(ParameterType type) {
  switch (type) {
    case ParameterType::Value:
      return engine::Make<Parameter>();
    case ParameterType::Count:
      return engine::Make<CountParameterCombiner>();
    case ParameterType::Min:
      return engine::Make<MinParameterCombiner>();
    case ParameterType::Max:
      return engine::Make<MaxParameterCombiner>();
    case ParameterType::Sum:
      return engine::Make<SumParameterCombiner>();
    case ParameterType::Average:
      return engine::Make<AverageParameterCombiner>();
    case ParameterType::BoostSum:
      return engine::Make<BoostSumParameterCombine>();
    case ParameterType::Product:
      return engine::Make<ProductParameterCombiner>();
    case ParameterType::AddOneProduct:
      return engine::Make<AddOneProductParameterCombiner>();
  }
  return nullptr;
}

}  // namespace ElbrinExtra::Idle
