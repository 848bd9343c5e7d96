#include "ui/framework/DataConverter.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

namespace Corvane {

DESCRIBE(DataConverter) {
  type.Field<&DataConverter::type>("type");
  type.Field<&DataConverter::format>("format");
  type.Field<&DataConverter::defaultValue>("defaultValue");
}

namespace {

template <class T> engine::Value ToNumber(const engine::Value& data, T otherwise) {
  const engine::Value plain = data.Plain();  // the text of a big number has a unit
  if (plain.As<T>()) return plain;
  T number;
  return engine::ParseNumber(plain.ToString(), number) ? number : otherwise;
}

bool ToBool(const engine::Value& data, double otherwise) {
  if (const bool* same = data.As<bool>()) return *same;
  if (data.IsNumber()) return engine::ToInt(data.Number()) != 0;
  if (const auto* text = data.As<std::string>()) {
    std::int32_t number = 0;
    return engine::ParseNumber(*text, number) ? number != 0 : engine::ToInt(otherwise) != 0;
  }
  return !data.IsNothing();
}

}  // namespace

engine::Value DataConverter::Convert(const engine::Value& data, Type to) const {
  switch (to) {
    case Type::None:
      return data;
    case Type::String:
    case Type::CapitalizedString:
      return engine::Format(format, data);
    case Type::LowerCaseString:
      return engine::ToLower(engine::Format(format, data));
    case Type::UpperCaseString:
      return engine::ToUpper(engine::Format(format, data));
    case Type::Int:
      return ToNumber(data, engine::ToInt(defaultValue));
    case Type::Long:
      return ToNumber(data, engine::ToLong(defaultValue));
    case Type::Float:
      return ToNumber(data, static_cast<float>(defaultValue));
    case Type::Double:
      return ToNumber(data, defaultValue);
    case Type::Bool:
      return ToBool(data, defaultValue);
    case Type::NotBool:
      return !ToBool(data, defaultValue);
  }
  return data;
}

}  // namespace Corvane
