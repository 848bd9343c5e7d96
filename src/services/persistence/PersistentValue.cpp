/*
 * Holds one typed value of the save tree and converts it on request. Keep puts a value into the
 * variant, and the To methods visit whatever alternative is there and turn it into the wanted
 * type. Flags, numbers, texts and enumerations pass through ToNumber, ToBool or ToText; a kind
 * without a conversion ends in ThrowInvalidCast. The templates defined here are reached from the
 * header only through the instantiations and the plain wrappers below.
 */
#include "services/persistence/PersistentValue.h"

#include <limits>

#include "engine/base/Numbers.h"
#include "engine/object/Object.h"
#include "engine/text/Format.h"
#include "engine/text/Unicode.h"

namespace Corvane {

namespace {

// bool counts as arithmetic in C++, but ToNumber gives it a branch of its own, so it is taken out
// here.
template <class T> constexpr bool kIsPlainNumber = std::is_arithmetic_v<T> && !std::is_same_v<T, bool>;

/// Halves go to the even neighbour; what does not fit is an error.
template <class To, class From> To ToWhole(From value) {
  // 2.5 becomes 2 and 3.5 becomes 4. The range is tested after rounding, so for 32 bits
  // 2147483647.4 still fits, while 2147483647.5 rounds to 2147483648 and throws.
  if constexpr (std::is_floating_point_v<From>) {
    const double rounded = engine::RoundToEven(static_cast<double>(value));
    // The largest 64-bit number has no exact double, but the negated smallest one is a power of
    // two and has. That is why the upper bound is exclusive.
    constexpr double kEnd =
        -static_cast<double>(std::numeric_limits<To>::min());  // one more than the largest
    // Written as a negated "inside" test because NaN fails every comparison: this way it throws
    // instead of reaching the cast.
    if (!(rounded >= -kEnd && rounded < kEnd)) throw OverflowError(engine::Format("{0} is too large", value));
    return static_cast<To>(rounded);
  } else {
    // Matters when narrowing: a stored 5000000000 read as 32 bits throws, while widening from 32
    // to 64 bits always passes.
    if (value < std::numeric_limits<To>::min() || value > std::numeric_limits<To>::max()) {
      throw OverflowError(engine::Format("{0} is too large", value));
    }
    return static_cast<To>(value);
  }
}

template <class To> To Parse(const std::string& text) {
  To value{};
  if (!engine::ParseNumber(text, value)) throw UnreadableTextError("\"" + text + "\" is no number");
  return value;
}

// Case and surrounding blanks or tabs do not matter: for " True " start is 1 and end is 4, which
// gives four characters and true. Blank text leaves both positions at npos, so the word is empty
// and it throws. Digits such as "1" are no flag either.
bool ParseFlag(const std::string& text) {
  const std::size_t start = text.find_first_not_of(" \t"), end = text.find_last_not_of(" \t");
  const std::string word = start < end ? engine::ToLower(text.substr(start, end - start + 1)) : "";
  if (word != "true" && word != "false") throw UnreadableTextError("\"" + text + "\" is no flag");
  return word == "true";
}

}  // namespace

std::string PersistentValue::EnumerationName(const std::type_info& type) { return engine::TypeName(type); }

// Here and not in the header, which half of the game includes.
PersistentValue::PersistentValue() = default;
PersistentValue::PersistentValue(const PersistentValue&) = default;
PersistentValue::PersistentValue(PersistentValue&&) noexcept = default;
PersistentValue& PersistentValue::operator=(const PersistentValue&) = default;
PersistentValue& PersistentValue::operator=(PersistentValue&&) noexcept = default;
PersistentValue::~PersistentValue() = default;

// Expects content_ to be null still, as it is in the constructor that calls it. The use_count test
// picks out the shared pointers; a null one leaves the value null, so IsNull holds for it and no
// alternative ever carries an empty pointer from here.
template <class T> void PersistentValue::Keep(T value) {
  if constexpr (requires { value.use_count(); }) {
    if (!value) return;  // a missing node is no value
  }
  content_.emplace<T>(std::move(value));
}
// The constructor template in the header calls Keep without seeing its body. A kind added to
// Variant needs its line here as well, or code that stores it will not link.
template void PersistentValue::Keep(bool);
template void PersistentValue::Keep(std::int32_t);
template void PersistentValue::Keep(std::int64_t);
template void PersistentValue::Keep(float);
template void PersistentValue::Keep(double);
template void PersistentValue::Keep(std::string);
template void PersistentValue::Keep(Enumeration);
template void PersistentValue::Keep(SecuredInt);
template void PersistentValue::Keep(SecuredLong);
template void PersistentValue::Keep(SecuredFloat);
template void PersistentValue::Keep(SecuredDouble);
template void PersistentValue::Keep(ElbrinExtra::SerializableVector2);
template void PersistentValue::Keep(ElbrinExtra::SerializableVector3);
template void PersistentValue::Keep(std::shared_ptr<PersistentData>);
template void PersistentValue::Keep(std::shared_ptr<PersistentDataList>);

void PersistentValue::ThrowInvalidCast(const std::type_info& wanted) const {
  const std::string kept =
      std::visit([](const auto& value) { return engine::TypeName(typeid(value)); }, content_);
  throw InvalidCastError("A stored " + kept + " is no " + engine::TypeName(wanted));
}

// The branches are resolved per stored type, and their order counts: flags, enumerations and texts
// are dealt with before the test for plain numbers turns the rest away. Null, secured numbers,
// vectors, nodes and lists throw.
template <class To> To PersistentValue::ToNumber() const {
  return std::visit(
      [this]<class From>(const From& value) -> To {
        if constexpr (std::is_same_v<From, bool>) {
          return value ? 1 : 0;
        } else if constexpr (std::is_same_v<From, Enumeration>) {
          return static_cast<To>(value.number);
        } else if constexpr (std::is_same_v<From, std::string>) {
          return Parse<To>(value);
        } else if constexpr (!kIsPlainNumber<From>) {
          ThrowInvalidCast(typeid(To));
        } else if constexpr (std::is_integral_v<To>) {
          return ToWhole<To>(value);
        } else {
          // No range check towards float and double, and digits can be lost: 9007199254740993
          // becomes 9007199254740992 as a double.
          return static_cast<To>(value);
        }
      },
      content_);
}

std::int32_t PersistentValue::ToInt() const { return ToNumber<std::int32_t>(); }
std::int64_t PersistentValue::ToLong() const { return ToNumber<std::int64_t>(); }
float PersistentValue::ToFloat() const { return ToNumber<float>(); }
double PersistentValue::ToDouble() const { return ToNumber<double>(); }

bool PersistentValue::ToBool() const {
  if (const auto* text = std::get_if<std::string>(&content_)) return ParseFlag(*text);
  return ToDouble() != 0;
}

// Null gives an empty text here, whereas the numeric conversions throw for it. An enumeration
// gives its number and not its type name, so ToNumber can read the text back.
std::string PersistentValue::ToText() const {
  return std::visit(
      [this]<class From>(const From& value) -> std::string {
        if constexpr (std::is_same_v<From, std::string>) {
          return value;
        } else if constexpr (std::is_same_v<From, std::monostate>) {
          return {};
        } else if constexpr (std::is_same_v<From, Enumeration>) {
          return engine::ToText(value.number);
        } else if constexpr (std::is_arithmetic_v<From>) {
          return engine::ToText(value);
        } else {
          ThrowInvalidCast(typeid(std::string));
        }
      },
      content_);
}

}  // namespace Corvane
