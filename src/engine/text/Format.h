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

/// One value to be written into a text, by reference. Numbers, vectors, bools, texts, dates and spans work as
/// they are; any other type works when it has `std::string ToString(std::string_view format) const`, or one
/// without a format. What points to such a value writes that, and nothing when it is null.
class FormatArgument {
 public:
  template <class T> FormatArgument(const T& value) {  // NOLINT: made in passing
    if constexpr (std::is_enum_v<T>) {
      static_assert(!std::is_enum_v<T>, "an enumeration needs its name: pass EnumName(value) or a number");
    } else if constexpr (requires {
                           { value.ToString(std::string_view()) } -> std::convertible_to<std::string>;
                         }) {
      value_ = &value;
      write_ = [](const void* p, std::string_view f) { return static_cast<const T*>(p)->ToString(f); };
    } else if constexpr (std::convertible_to<const T&, std::string_view>) {
      text_ = value;
    } else if constexpr (requires { value.ToString(); }) {
      value_ = &value;
      write_ = [](const void* p, std::string_view) -> std::string {
        return static_cast<const T*>(p)->ToString();
      };
    } else if constexpr (requires { value->ToString(); }) {
      value_ = &value;
      write_ = [](const void* p, std::string_view) -> std::string {
        const T& pointer = *static_cast<const T*>(p);
        return pointer ? pointer->ToString() : std::string();
      };
    } else {
      value_ = &value;
      write_ = &Write<T>;
    }
  }
  std::string Text(std::string_view format) const {
    return write_ ? write_(value_, format) : std::string(text_);
  }

 private:
  template <class T> static std::string Write(const void* value, std::string_view format);

  std::string_view text_;
  const void* value_ = nullptr;
  std::string (*write_)(const void*, std::string_view) = nullptr;
};

/// Writes the arguments into the places `{0}`, `{1:0.#}`, `{2,8}` ... of the pattern; `{{` and `}}` are
/// braces. A number behind a comma is the least width, negative for text that stands on the left.
/// `{0} {0:log|logs}` writes "1 log" and "2 logs"; of three words, the first stands for none.
std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments);

template <class... A> std::string Format(std::string_view pattern, const A&... arguments) {
  const FormatArgument list[] = {FormatArgument(arguments)..., FormatArgument(std::string_view())};
  return FormatAll(pattern, std::span(list, sizeof...(A)));
}

// One value with one format; an empty format is the general one. Numbers always have a decimal point, and
// digits are rounded half away from zero on the decimal number (1.25 with "0.#" is 1.3).
//
// Numbers: a letter with a count of digits: F (fixed), N (grouped), P (percent), G (general), R (reads back
// as the same number), D and X (whole numbers, decimal and hexadecimal); or a picture of `0` (a digit), `#`
// (a digit if there is one), `.`, `,` (between digits: grouping; behind them: thousands) and `%`. Dates and
// lengths of time: runs of y M d H m s f, and d h m s f. In all of them a backslash or quotes keep what
// follows or what they hold as it is.
std::string ToText(double value, std::string_view format = {});
std::string ToText(float value, std::string_view format = {});
std::string ToText(std::int64_t value, std::string_view format = {});
std::string ToText(std::uint64_t value, std::string_view format = {});
std::string ToText(std::int32_t value, std::string_view format = {});
std::string ToText(bool value);  // "True" or "False"
std::string ToText(TimeSpan value, std::string_view format = {});
std::string ToText(DateTime value, std::string_view format = {});

template <class T> std::string FormatArgument::Write(const void* value, std::string_view format) {
  const T& x = *static_cast<const T*>(value);
  if constexpr (std::is_same_v<T, bool>) {
    return ToText(x);
  } else if constexpr (std::is_same_v<T, char>) {
    return std::string(1, x);
  } else if constexpr (std::unsigned_integral<T>) {
    return ToText(static_cast<std::uint64_t>(x), format);
  } else if constexpr (std::signed_integral<T> && sizeof(T) <= 4) {
    return ToText(static_cast<std::int32_t>(x), format);
  } else if constexpr (std::signed_integral<T>) {
    return ToText(static_cast<std::int64_t>(x), format);
  } else if constexpr (requires { T::length(), x[0]; }) {  // a vector: (1, 0.5, -2)
    std::string text = "(";
    for (int i = 0; i < T::length(); ++i) text += (i > 0 ? ", " : "") + ToText(x[i], format);
    return text + ")";
  } else {
    return ToText(x, format);
  }
}

/// The whole of `text` as a number: a sign, digits with or without grouping commas, white space around, and
/// for floating numbers a decimal point and an exponent. Nothing else, and nothing out of range; `value` then
/// stays as it was.
bool ParseNumber(std::string_view text, double& value);
bool ParseNumber(std::string_view text, float& value);
bool ParseNumber(std::string_view text, std::int64_t& value);
bool ParseNumber(std::string_view text, std::int32_t& value);

}  // namespace engine
