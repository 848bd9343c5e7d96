#include "model/values/Converter.h"

#include <stdexcept>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

using engine::Value;

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(Converter) { type.Field<&Converter::type>("type"); }

namespace {

[[noreturn]] void Fail(const Value& from, const char* what) {
  throw std::invalid_argument("\"" + from.ToString() + "\" is no " + what);
}

bool ToBool(const Value& from) {
  if (from.IsNothing()) return false;
  if (const bool* same = from.As<bool>()) return *same;
  if (from.IsNumber()) return from.Number() != 0;
  const std::string word = from.As<std::string>() ? engine::ToLower(from.ToString()) : "";
  if (word != "true" && word != "false") Fail(from, "truth");
  return word == "true";
}

template <class T> T Parse(const Value& from) {
  T number = 0;
  if (!from.As<std::string>() || !engine::ParseNumber(from.ToString(), number)) Fail(from, "number");
  return number;
}

double ToDouble(const Value& from) {
  if (from.IsNothing()) return 0;
  if (const bool* truth = from.As<bool>()) return *truth ? 1 : 0;
  return from.IsNumber() ? from.Number() : Parse<double>(from);
}

template <class T> T ToWhole(const Value& from) {
  if (from.As<std::string>()) return Parse<T>(from);
  if (const auto* whole = from.As<std::int64_t>(); whole && std::in_range<T>(*whole))
    return static_cast<T>(*whole);
  const double number = engine::RoundToEven(ToDouble(from));
  const double end = -static_cast<double>(std::numeric_limits<T>::min());
  if (!(number >= -end && number < end)) throw std::out_of_range(from.ToString() + " is out of range");
  return static_cast<T>(number);
}

}  // namespace

Value Converter::Convert(const Value& given) const {
  const Value from = given.Plain();
  switch (type) {
    case Type::Bool:
      return ToBool(from);
    case Type::NotBool:
      return !ToBool(from);
    case Type::Int:
      return ToWhole<std::int32_t>(from);
    case Type::Long:
      return ToWhole<std::int64_t>(from);
    case Type::Float:
      return static_cast<float>(ToDouble(from));
    case Type::Double:
      return ToDouble(from);
    case Type::String:
      return given.ToString();
    case Type::StringUpperCase:
      return engine::ToUpper(given.ToString());
    case Type::StringLowerCase:
      return engine::ToLower(given.ToString());
    case Type::VelmarObject:
      return given.AsObject() ? given : Value();
    case Type::Array:
      return given.AsList() ? given : Value(Value::List{given});
    case Type::None:
      break;
  }
  return given;
}

}  // namespace ElbrinExtra::DataArchitecture
