#include "utility/triggers/NumberGrouper.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/ObjectExtensions.h"

namespace ElbrinExtra {

DESCRIBE(NumberGroupee) {
  type.Field<&NumberGroupee::value_>("value");
  type.Property<&NumberGroupee::Value, &NumberGroupee::SetValue>("Value");
  type.Method<&NumberGroupee::SetValue>("SetValue");
}

DESCRIBE(NumberGrouper::ConfigNumber) {
  type.Field<&ConfigNumber::aggregation>("aggregation");
  type.Field<&ConfigNumber::seedValue>("seedValue");
  type.Field<&ConfigNumber::triggerValueEvents>("triggerValueEvents");
  type.Field<&ConfigNumber::onValueChanged_Double>("onValueChanged_Double");
  type.Field<&ConfigNumber::onValueChanged_Float>("onValueChanged_Float");
  type.Field<&ConfigNumber::onValueChanged_Long>("onValueChanged_Long");
  type.Field<&ConfigNumber::onValueChanged_Int>("onValueChanged_Int");
}

DESCRIBE(NumberGrouper) {
  type.Field<&NumberGrouper::numberConfig>("numberConfig");
  type.Property<&NumberGrouper::GroupValue>("GroupValue");
}

void NumberGroupee::SetValue(double value) {
  value_ = static_cast<float>(value);
  InvokeChanged();
}

NumberGrouper* NumberGroupee::Group() {
  return ObjectExtensions::AutoGetParentAndCache(this, numberGroup_, true);
}

std::vector<NumberGroupee*> NumberGrouper::Children() const {
  std::vector<NumberGroupee*> children;
  for (const engine::Ref<AGroupee>& child : AChildren()) {
    if (child) children.push_back(static_cast<NumberGroupee*>(child.Get()));
  }
  return children;
}

bool NumberGrouper::Suits(const AGroupee& child) const { return dynamic_cast<const NumberGroupee*>(&child); }

double NumberGrouper::GroupValue() const {
  double value = numberConfig.seedValue;
  for (const AGroupee* child : AggregableChildren()) {
    const double other = static_cast<const NumberGroupee*>(child)->Value();
    if (numberConfig.aggregation == Aggregation::Sum) value += other;
    if (numberConfig.aggregation == Aggregation::Product) value *= other;
  }
  return value;
}

void NumberGrouper::InvokeChanged() {
  AGrouper::InvokeChanged();
  if (!numberConfig.triggerValueEvents) return;
  const double value = GroupValue();
  numberConfig.onValueChanged_Double(value);
  numberConfig.onValueChanged_Float(static_cast<float>(value));
  numberConfig.onValueChanged_Long(engine::ToLong(value));
  numberConfig.onValueChanged_Int(engine::ToInt(value));
}

}  // namespace ElbrinExtra
