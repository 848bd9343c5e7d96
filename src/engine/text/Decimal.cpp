/*
 * Turns numbers into decimal digits and rounds them. The digits come from std::to_chars; reading a
 * text, taking an integer and rounding each end in Trim, which drops zeros at the end and gives
 * zero one single form.
 */
#include "engine/text/Decimal.h"

#include <charconv>

namespace engine {

Decimal::Decimal(double value) {
  char text[32];
  Read(text, std::to_chars(text, text + sizeof text, value, std::chars_format::scientific).ptr);
}

Decimal::Decimal(float value) {
  char text[32];
  Read(text, std::to_chars(text, text + sizeof text, value, std::chars_format::scientific).ptr);
}

Decimal::Decimal(std::uint64_t magnitude, bool isNegative) : negative(isNegative) {
  // 1200 gives point 4, and Trim then leaves the digits 12: 0.12 times ten to the fourth.
  point = count = static_cast<int>(std::to_chars(digits, digits + sizeof digits, magnitude).ptr - digits);
  Trim();
}

Decimal Decimal::Nearest(float value, int length) {
  char text[32];
  Decimal decimal(0, false);
  decimal.Read(text,
               std::to_chars(text, text + sizeof text, value, std::chars_format::scientific, length - 1).ptr);
  return decimal;
}

/// From a text such as -1.25e+02.
void Decimal::Read(const char* scientific, const char* end) {
  const char* at = scientific;
  negative = *at == '-';
  if (negative) ++at;
  count = 0;
  for (; *at != 'e'; ++at) {
    if (*at != '.') digits[count++] = *at;
  }
  ++at;
  const bool below = *at++ == '-';
  int exponent = 0;
  while (at != end) exponent = exponent * 10 + (*at++ - '0');
  // One more, as the point moves before the first digit: 1.25e+02 is 0.125e+03.
  point = (below ? -exponent : exponent) + 1;
  Trim();
}

void Decimal::Trim() {
  while (count > 0 && digits[count - 1] == '0') --count;
  if (count == 0) {
    point = 0;
    negative = false;
  }
}

void Decimal::Keep(int length) {
  if (length >= count) return;
  const bool up = length >= 0 && digits[length] >= '5';
  count = length > 0 ? length : 0;
  // Nines that carry are dropped: 9.96 kept to 2 digits loses both, and becomes the digit 1 with
  // point 2, which is 10.
  if (up) {
    while (count > 0 && digits[count - 1] == '9') --count;
    if (count > 0) {
      ++digits[count - 1];
    } else {
      digits[count++] = '1';
      ++point;
    }
  }
  Trim();
}

}  // namespace engine
