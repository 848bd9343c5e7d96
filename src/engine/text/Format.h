#pragma once
#include <concepts>
#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/time/DateTime.h"

namespace engine {

/// A pattern that cannot be read, or names an argument that is not there.
struct FormatError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// One value to be written into a text, by reference. Numbers, bools, texts, dates and spans work as they
/// are; any other type works when it has `std::string ToString(std::string_view format) const`.
class FormatArgument {
 public:
  template <class T>
  FormatArgument(const T& value) {  // NOLINT: made in passing
    if constexpr (std::is_enum_v<T>) {
      static_assert(!std::is_enum_v<T>, "an enumeration needs its name: pass EnumName(value) or a number");
    } else if constexpr (requires { { value.ToString(std::string_view()) } -> std::convertible_to<std::string>; }) {
      value_ = &value;
      write_ = [](const void* p, std::string_view f) { return static_cast<const T*>(p)->ToString(f); };
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
      text_ = value;
      value_ = nullptr;
      write_ = nullptr;
    } else {
      value_ = &value;
      write_ = &Write<T>;
    }
  }
  std::string Text(std::string_view format) const { return write_ ? write_(value_, format) : std::string(text_); }

 private:
  template <class T>
  static std::string Write(const void* value, std::string_view format);

  std::string_view text_;
  const void* value_ = nullptr;
  std::string (*write_)(const void*, std::string_view) = nullptr;
};

/// Writes the arguments into the places `{0}`, `{1:0.#}` ... of the pattern; `{{` and `}}` are braces.
std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... A>
std::string Format(std::string_view pattern, const A&... arguments) {
  const FormatArgument list[] = {FormatArgument(arguments)..., FormatArgument(std::string_view())};
  return FormatAll(pattern, std::span(list, sizeof...(A)));
}

// One value with one format; an empty format is the general one. Numbers always have a decimal point, and
// digits are rounded half away from zero on the decimal number (1.25 with "0.#" is 1.3).
std::string ToText(double value, std::string_view format = {});
std::string ToText(float value, std::string_view format = {});
std::string ToText(std::int64_t value, std::string_view format = {});
std::string ToText(std::uint64_t value, std::string_view format = {});
std::string ToText(std::int32_t value, std::string_view format = {});
std::string ToText(bool value);  // "True" or "False"
std::string ToText(TimeSpan value, std::string_view format = {});
std::string ToText(DateTime value, std::string_view format = {});

template <class T>
std::string FormatArgument::Write(const void* value, std::string_view format) {
  const T& x = *static_cast<const T*>(value);
  if constexpr (std::is_same_v<T, bool>) {
    return ToText(x);
  } else if constexpr (std::unsigned_integral<T>) {
    return ToText(static_cast<std::uint64_t>(x), format);
  } else if constexpr (std::signed_integral<T>) {
    return ToText(static_cast<std::int64_t>(x), format);
  } else {
    return ToText(x, format);
  }
}

/// The whole of `text` as a number: a sign, digits with or without grouping commas, a decimal point, an
/// exponent, white space around. Nothing else, and nothing out of range.
bool ParseNumber(std::string_view text, double& value);
bool ParseNumber(std::string_view text, float& value);
bool ParseNumber(std::string_view text, std::int64_t& value);
bool ParseNumber(std::string_view text, std::int32_t& value);

}  // namespace engine
