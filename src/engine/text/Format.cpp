/*
 * Expands a pattern with numbered places into finished text. FormatAll walks the pattern once from
 * left to right, copies plain stretches, turns doubled braces into single ones and hands the
 * inside of each place to Read, which splits it into index, width and format. Written makes the
 * argument's text from that format, and WriteAligned pads it where a width was given. A place that
 * cannot be read, or an index past the arguments, ends in a FormatError.
 */
#include "engine/text/Format.h"

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

constexpr int kMaxWidth = 1000;

[[noreturn]] void Fail(std::string_view pattern) {
  throw FormatError("cannot read the format: " + std::string(pattern));
}

/// What stands between the braces: 0, 0:0.#, 0,-8:N0
struct Place {
  std::size_t argument = 0;
  int width = 0;
  std::string_view format;
};

bool Read(std::string_view text, Place& place) {
  const char* end = text.data() + text.size();
  auto [at, error] = std::from_chars(text.data(), end, place.argument);
  if (error != std::errc()) return false;
  if (at != end && *at == ',') {
    // Spaces behind the comma are skipped by hand, because std::from_chars accepts no white space
    // in front of a number.
    ++at;
    while (at != end && *at == ' ') ++at;
    const auto width = std::from_chars(at, end, place.width);
    if (width.ec != std::errc() || std::abs(place.width) > kMaxWidth) return false;
    at = width.ptr;
  }
  if (at == end) return true;
  place.format = std::string_view(at + 1, end);
  return *at == ':';
}

/// `log|logs`: one of these words, by whether the number is one; `no log|log|logs`, or by whether it is none.
std::string Written(const FormatArgument& argument, std::string_view format) {
  const std::size_t middle = format.find('|');
  if (middle == format.npos) return argument.Text(format);
  // The choice rests on the unformatted text, so -1 takes the plural.
  const std::string number = argument.Text({});
  const std::string_view first = format.substr(0, middle), rest = format.substr(middle + 1);
  const std::size_t last = rest.find('|');
  if (last == rest.npos) return std::string(number == "1" ? first : rest);
  return std::string(number == "0" ? first : number == "1" ? rest.substr(0, last) : rest.substr(last + 1));
}

void WriteAligned(std::string& out, const std::string& text, int width) {
  // Counts the bytes that do not continue a UTF-8 character, so the width is in characters, not
  // bytes.
  const auto characters = std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; });
  const std::string space(static_cast<std::size_t>(std::max<std::ptrdiff_t>(std::abs(width) - characters, 0)),
                          ' ');
  out += width < 0 ? text + space : space + text;
}

}  // namespace

std::string FormatAll(std::string_view pattern, std::span<const FormatArgument> arguments) {
  std::string out;
  std::size_t at = 0;
  for (;;) {
    const std::size_t brace = std::min(pattern.find_first_of("{}", at), pattern.size());
    out += pattern.substr(at, brace - at);
    if (brace == pattern.size()) return out;
    // Doubled braces must be recognised before places, or the second brace would be read as an
    // argument.
    if (brace + 1 < pattern.size() && pattern[brace + 1] == pattern[brace]) {
      out += pattern[brace];
      at = brace + 2;
      continue;
    }
    const std::size_t end = pattern.find('}', brace);
    Place place;
    if (pattern[brace] == '}' || end == pattern.npos ||
        !Read(pattern.substr(brace + 1, end - brace - 1), place) || place.argument >= arguments.size()) {
      Fail(pattern);
    }
    const std::string text = Written(arguments[place.argument], place.format);
    if (place.width == 0) {
      out += text;
    } else {
      WriteAligned(out, text, place.width);
    }
    at = end + 1;
  }
}

}  // namespace engine
