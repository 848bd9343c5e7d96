#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The characters of a text in UTF-8. What is no UTF-8 gives the replacement character.
std::u32string ToCharacters(std::string_view text);
std::string ToUtf8(std::u32string_view characters);

// Character by character, in every script that knows the difference.
std::string ToLower(std::string_view text);
std::string ToUpper(std::string_view text);
bool ContainsIgnoringCase(std::string_view text, std::string_view part);

/// The parts between any of these separators, which are single bytes; empty ones as well.
std::vector<std::string> SplitAt(std::string_view text, std::string_view separators);

}  // namespace engine
