/*
 * Reads a whole text as one number. The ParseNumber overloads give their type to Parse, which
 * trims white space, checks how the text begins, removes grouping commas and leaves the conversion
 * to std::from_chars. The caller's value is written only after everything has succeeded.
 */
#include <charconv>

#include "engine/text/Format.h"

namespace engine {
namespace {

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

std::string_view WithoutSpaceAround(std::string_view text) {
  constexpr std::string_view spaces = " \t\n\v\f\r";
  const std::size_t first = text.find_first_not_of(spaces);
  if (first == text.npos) return {};
  return text.substr(first, text.find_last_not_of(spaces) - first + 1);
}

template <class T> bool Parse(std::string_view text, T& value) {
  text = WithoutSpaceAround(text);
  if (!text.empty() && text[0] == '+') {
    text.remove_prefix(1);
    // std::from_chars knows no plus, so it is removed above; without this check +-5 would then
    // pass as -5.
    if (!text.empty() && text[0] == '-') return false;
  }
  // Neither the words for infinity and not-a-number, nor a comma in front.
  const std::size_t first = !text.empty() && text[0] == '-' ? 1 : 0;
  if (first >= text.size() || !(IsDigit(text[first]) || text[first] == '.')) return false;

  std::string plain;
  if (const std::size_t comma = text.find(','); comma != text.npos) {
    const std::size_t end = std::min(text.find_first_of(".eE"), text.size());
    for (std::size_t i = 0; i < text.size(); ++i) {
      // Commas behind the point or exponent stay in and make the conversion stop early: 1,234.5 is
      // read as 1234.5, while 1.2,3 is refused.
      if (text[i] != ',' || i > end) plain += text[i];
    }
    text = plain;
  }
  T parsed;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), parsed);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  value = parsed;
  return true;
}

}  // namespace

bool ParseNumber(std::string_view text, double& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, float& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, std::int64_t& value) { return Parse(text, value); }
bool ParseNumber(std::string_view text, std::int32_t& value) { return Parse(text, value); }

}  // namespace engine
