#pragma once
#include <string>
#include <string_view>

namespace ElbrinExtra::StringUtils {

/// 1st, 2nd, 3rd, 4th ...; numbers below 1 stay without an ending.
std::string ToOrdinals(int i);
/// From 0, which has no numeral and gives an empty text, to 3999. Other numbers throw.
std::string ToRoman(int number);
/// How many UTF-16 units have to be put in, taken out or replaced to turn one text into the other.
int LevenshteinDistance(std::string_view source, std::string_view target);
/// The SHA-256 digest of the text, as 64 lower-case hexadecimal digits.
std::string FastHash(std::string_view str);

}  // namespace ElbrinExtra::StringUtils
