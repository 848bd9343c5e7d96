#pragma once
#include <string>
#include <string_view>

#include "engine/base/BigInteger.h"

// Numbers with few digits and a letter for the thousands: 1.5K, 2.3M, B, T, then a to z, aa, ab ...
// `format` puts the number {0} and the letters {1} together.

namespace ElbrinExtra::StringUtils {

/// Rounded, halves to even, so that 999999 is 1000K.
std::string ShortFormat(double d, int maxDecimal = 2, std::string_view format = "{0}{1}");
/// Cut, never rounded up.
std::string ShortFormat(const engine::BigInteger& d, int maxDecimal = 0, std::string_view format = "{0}{1}");

}  // namespace ElbrinExtra::StringUtils
