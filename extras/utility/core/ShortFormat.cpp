#include "utility/core/ShortFormat.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/text/Format.h"

namespace ElbrinExtra::StringUtils {
namespace {

/// The letters for a number that was divided by 1000 so many times.
std::string ThousandSuffix(int exponent) {
  if (exponent == 0) return "";
  if (exponent <= 4) return {"KMBT"[exponent - 1]};
  std::string suffix;
  for (int n = exponent - 5; n >= 0; n = n / 26 - 1) suffix += static_cast<char>('a' + n % 26);
  std::ranges::reverse(suffix);
  return suffix;
}

}  // namespace

std::string ShortFormat(double d, int maxDecimal, std::string_view format) {
  if (!std::isfinite(d)) return engine::ToText(d);
  double magnitude = std::abs(d);
  int exponent = 0;
  for (; magnitude >= 1000; magnitude /= 1000) ++exponent;
  magnitude = engine::RoundToDecimals(magnitude, maxDecimal);
  return engine::Format(format, d < 0 ? 0 - magnitude : magnitude, ThousandSuffix(exponent));
}

std::string ShortFormat(const engine::BigInteger& d, int maxDecimal, std::string_view format) {
  const engine::BigInteger magnitude = abs(d);
  engine::BigInteger shown = magnitude, unit = 1;
  int exponent = 0;
  for (; shown >= 1000; shown /= 1000) {
    unit *= 1000;
    ++exponent;
  }
  std::string number = (d < 0 ? "-" : "") + shown.str();
  if (maxDecimal > 0) {
    const engine::BigInteger rest =
        magnitude % unit * pow(engine::BigInteger(10), static_cast<unsigned>(maxDecimal)) / unit;
    if (rest > 0) {
      const std::string digits = rest.str();
      number += "." + std::string(static_cast<std::size_t>(maxDecimal) - digits.size(), '0') + digits;
      number.erase(number.find_last_not_of('0') + 1);
    }
  }
  return engine::Format(format, number, ThousandSuffix(exponent));
}

}  // namespace ElbrinExtra::StringUtils
