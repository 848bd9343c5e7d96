#include "ui/framework/KeyedValues.h"

#include <stdexcept>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(IKeyedValueProvider) {}
DESCRIBE(KeyedValueSelector) {
  type.Field<&KeyedValueSelector::provider>("provider");
  type.Field<&KeyedValueSelector::key>("key");
}
DESCRIBE(CommonKeyedValues::DoubleValue) {
  type.Field<&DoubleValue::key>("key");
  type.Field<&DoubleValue::value>("value");
}
DESCRIBE(CommonKeyedValues::StringValue) {
  type.Field<&StringValue::key>("key");
  type.Field<&StringValue::value>("value");
}
DESCRIBE(CommonKeyedValues::IntValue) {
  type.Field<&IntValue::key>("key");
  type.Field<&IntValue::value>("value");
}
DESCRIBE(CommonKeyedValues) {
  type.Field<&CommonKeyedValues::doubleValues>("doubleValues");
  type.Field<&CommonKeyedValues::stringValues>("stringValues");
}

namespace {

template <class T> const T& As(const engine::Value& value, const std::string& key) {
  if (const T* same = value.As<T>()) return *same;
  throw std::invalid_argument("the value of " + key + " is no " + engine::TypeOf<T>().FullName());
}

}  // namespace

engine::Value KeyedValueSelector::Value() const {
  const IKeyedValueProvider* from = Provider();
  return from ? from->Get(key) : engine::Value();
}

std::string KeyedValueSelector::StringValue() const {
  const engine::Value value = Value();
  return value.IsNothing() ? std::string() : As<std::string>(value, key);
}
double KeyedValueSelector::DoubleValue() const { return As<double>(Value(), key); }
std::int32_t KeyedValueSelector::IntValue() const { return engine::ToInt(DoubleValue()); }

std::vector<std::string> CommonKeyedValues::Keys() const {
  std::vector<std::string> keys;
  for (const auto& pair : doubleValues) keys.push_back(pair.key);
  for (const auto& pair : stringValues) keys.push_back(pair.key);
  return keys;
}

engine::Value CommonKeyedValues::Get(std::string_view key) const {
  for (const auto& pair : doubleValues) {
    if (pair.key == key) return pair.value;
  }
  for (const auto& pair : stringValues) {
    if (pair.key == key) return pair.value;
  }
  throw std::invalid_argument("Key " + std::string(key) + " not found");
}

}  // namespace Corvane
