/*
 * Converts between UTF-8 and code points and builds the changes of case on that. ToLower and
 * ToUpper decode the text, change one character at a time and encode it again, and
 * ContainsIgnoringCase compares two lowered texts.
 */
#include "engine/text/Unicode.h"

#include <clocale>
#include <cwctype>

namespace engine {
namespace {

locale_t Characters() {
  // Both locales are made once and kept for good; the plain one steps in where the system has no
  // C.UTF-8.
  static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  static const locale_t plain = newlocale(LC_CTYPE_MASK, "C", nullptr);
  return unicode ? unicode : plain;
}

template <class F> std::string Map(std::string_view text, F&& change) {
  std::u32string characters = ToCharacters(text);
  for (char32_t& c : characters) c = static_cast<char32_t>(change(static_cast<std::wint_t>(c), Characters()));
  return ToUtf8(characters);
}

}  // namespace

std::u32string ToCharacters(std::string_view text) {
  std::u32string characters;
  characters.reserve(text.size());
  for (std::size_t i = 0; i < text.size();) {
    const auto first = static_cast<unsigned char>(text[i++]);
    if (first < 0x80) {
      characters += first;
      continue;
    }
    // Bytes that cannot start a character, such as a stray continuation byte, get 0 and end as one
    // replacement character.
    const int more = first < 0xc2 || first > 0xf4 ? 0 : first < 0xe0 ? 1 : first < 0xf0 ? 2 : 3;
    char32_t c = first & (0x3f >> more);
    int read = 0;
    // Stops in front of a byte that does not continue the character, so that byte is decoded
    // afresh and not lost.
    for (; read < more && i < text.size() && (text[i] & 0xc0) == 0x80; ++read)
      c = c << 6 | (text[i++] & 0x3f);
    // A value below the least for its length is an overlong form and is refused, as are
    // surrogates.
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    const bool isRight =
        more && read == more && c >= least[more] && c < 0x110000 && (c < 0xd800 || c > 0xdfff);
    characters += isRight ? c : U'\ufffd';
  }
  return characters;
}

std::string ToUtf8(std::u32string_view characters) {
  std::string text;
  text.reserve(characters.size());
  for (const char32_t c : characters) {
    if (c < 0x80) {
      text += static_cast<char>(c);
      continue;
    }
    const int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    // The first byte holds the length mark and the top bits: U+00E9 becomes C3, then A9.
    text += static_cast<char>((0xff00 >> (more + 1) & 0xff) | c >> (6 * more));
    for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | (c >> (6 * i) & 0x3f));
  }
  return text;
}

std::string ToLower(std::string_view text) { return Map(text, towlower_l); }
std::string ToUpper(std::string_view text) { return Map(text, towupper_l); }

bool ContainsIgnoringCase(std::string_view text, std::string_view part) {
  return ToLower(text).find(ToLower(part)) != std::string::npos;
}

std::vector<std::string> SplitAt(std::string_view text, std::string_view separators) {
  // Starting with one part means that an empty text gives one empty part; a,,b split at commas
  // gives three.
  std::vector<std::string> parts(1);
  for (const char c : text) {
    if (separators.find(c) == std::string_view::npos) {
      parts.back() += c;
    } else {
      parts.emplace_back();
    }
  }
  return parts;
}

}  // namespace engine
