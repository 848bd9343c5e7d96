/*
 * Replaces the five characters that mean something in HTML, so that text can stand in a page or a
 * quoted attribute.
 */
#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

/// As plain text of a page, whatever it says.
inline std::string EscapeHtml(std::string_view text) {
  constexpr std::pair<char, const char*> kMarks[] = {
      {'&', "&amp;"}, {'<', "&lt;"}, {'>', "&gt;"}, {'"', "&quot;"}, {'\'', "&#39;"}};
  std::string escaped;
  for (const char c : text) {
    const auto mark =
        std::find_if(std::begin(kMarks), std::end(kMarks), [c](auto one) { return one.first == c; });
    // Works on the input only, so the & of a replacement is not replaced again.
    mark == std::end(kMarks) ? escaped += c : escaped += mark->second;
  }
  return escaped;
}

}  // namespace engine
