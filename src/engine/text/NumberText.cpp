/*
 * Turns numbers into text by way of a Decimal, which is rounded first and then written place by
 * place. The ToText overloads settle what depends on the type, such as values that are not finite
 * or the number of general digits, and Write then picks Fixed, General or Custom by the format.
 * Whole numbers take a shorter way through Whole for the empty, D, R and X formats and join Write
 * for the others. Custom goes over its format twice: Picture counts the places, then a second pass
 * fills them.
 */
#include <charconv>
#include <cmath>

#include "engine/text/Decimal.h"
#include "engine/text/Format.h"
#include "engine/text/Literal.h"

namespace engine {
namespace {

/// A letter with up to two digits, such as N0; `letter` is 0 for everything else.
struct Standard {
  char letter = 0;
  int digits = -1;  // none given

  explicit Standard(std::string_view format) {
    if (format.empty() || format.size() > 3) return;
    // Clearing this bit turns a small letter into its capital, so n0 works like N0.
    const char upper = static_cast<char>(format[0] & ~0x20);
    if (upper < 'A' || upper > 'Z') return;
    int number = format.size() > 1 ? 0 : -1;
    for (const char c : format.substr(1)) {
      // Returning here leaves `letter` at 0, so a format such as N0x is treated as a picture.
      if (c < '0' || c > '9') return;
      number = number * 10 + (c - '0');
    }
    letter = upper;
    digits = number;
  }
  int DigitsOr(int otherwise) const { return digits >= 0 ? digits : otherwise; }
};

/// `whole` digits before the point and `decimals` behind it.
void WriteDigits(std::string& out, const Decimal& number, int whole, int decimals, bool grouped) {
  for (int place = whole - 1; place >= 0; --place) {
    out += number.At(place);
    // The comma follows a digit with a multiple of three places still to come: 1234567 gets one
    // after the 1 and one after the 4.
    if (grouped && place > 0 && place % 3 == 0) out += ',';
  }
  if (decimals > 0) out += '.';
  for (int place = 1; place <= decimals; ++place) out += number.At(-place);
}

std::string Fixed(Decimal number, int decimals, bool grouped) {
  number.KeepDecimals(decimals);
  std::string out;
  if (number.negative) out += '-';
  // At least one digit stands before the point, so a half with two decimals is 0.50 and not .50.
  WriteDigits(out, number, std::max(number.point, 1), decimals, grouped);
  return out;
}

/// Up to `length` digits; what is longer than that, or below 0.0001, with an exponent.
std::string General(Decimal number, int length) {
  number.Keep(length);
  std::string out;
  if (number.negative) out += '-';
  // `point` is the number of digits before the decimal point. 0.0001 has -3 and is written
  // plainly; 0.00001 has -4 and becomes 1E-05.
  if (number.point <= length && number.point > -4) {
    WriteDigits(out, number, std::max(number.point, 1), number.Decimals(), false);
    return out;
  }
  const int exponent = number.point - 1;
  number.point = 1;
  WriteDigits(out, number, 1, number.Decimals(), false);
  out += exponent < 0 ? "E-" : "E+";
  if (std::abs(exponent) < 10) out += '0';
  return out += std::to_string(std::abs(exponent));
}

/// What a picture such as #,##0.0# asks for.
struct Picture {
  int whole = 0, decimals = 0;        // places for digits
  int minWhole = 0, minDecimals = 0;  // those that are always filled
  int shift = 0;                      // powers of ten: percent and thousands
  bool grouped = false;

  explicit Picture(std::string_view format) {
    bool behindPoint = false;
    int commas = 0;
    std::string ignored;
    for (std::size_t i = 0; i < format.size(); ++i) {
      const char c = format[i];
      if (c == '0' || c == '#') {
        if (behindPoint) {
          ++decimals;
          // The last 0 decides: in 0.#0 both decimals are always filled.
          if (c == '0') minDecimals = decimals;
        } else {
          ++whole;
          // Once a 0 has come, each later place before the point is filled too, so #0# has a least
          // of two digits.
          if (c == '0' || minWhole > 0) ++minWhole;
          // Commas with another digit place behind them mean grouping and are forgotten as
          // thousands. Those still counted at the end each divide by a thousand: 0,, shifts by -6.
          if (commas > 0) grouped = true;
          commas = 0;
        }
      } else if (c == '.') {
        behindPoint = true;
      } else if (c == ',') {
        if (whole > 0 && !behindPoint) ++commas;
      } else if (c == '%') {
        shift += 2;
      } else {
        // Kept characters have to be skipped here as well, or a quoted 0 or % would count as part
        // of the picture.
        TakeLiteral(format, i, ignored);
      }
    }
    shift -= 3 * commas;
  }
};

std::string Custom(Decimal number, std::string_view format) {
  const Picture picture(format);
  // Without digits the point must stay, since a moved one would count as places before the point
  // and print surplus zeros.
  if (number.count > 0) number.point += picture.shift;
  // Rounding comes after the shift, because the decimals are those of the shown number: 0.125 with
  // 0% becomes 12.5 and then 13%.
  number.KeepDecimals(picture.decimals);
  const int whole = std::max(number.point, picture.minWhole);
  const int decimals = std::max(number.Decimals(), picture.minDecimals);

  std::string out;
  if (number.negative) out += '-';
  int next = std::max(whole, picture.whole);  // digits before the point that are still to come
  int left = picture.whole;                   // places for them
  int behind = 0;                             // decimals written
  bool behindPoint = false;
  // Writes the digits down to place `until`. With #,##0 the number 1234567 has seven digits for
  // four places: the first # writes 1,234, with its commas and the other three places take 567.
  // For 42 the first two places are above `whole` and write nothing.
  const auto writeWhole = [&](int until) {
    for (; next > until; --next) {
      if (next > whole) continue;
      out += number.At(next - 1);
      if (picture.grouped && next > 1 && next % 3 == 1) out += ',';
    }
  };
  for (std::size_t i = 0; i < format.size(); ++i) {
    const char c = format[i];
    if (c == '0' || c == '#') {
      if (!behindPoint) {
        writeWhole(--left);  // the first place takes all digits that have none of their own
      } else if (++behind <= decimals) {
        out += number.At(-behind);
      }
    } else if (c == '.') {
      if (behindPoint) continue;
      // Digits that found no place of their own must come out before the point: 12.5 with .00
      // gives 12.50.
      writeWhole(0);
      behindPoint = true;
      if (decimals > 0) out += '.';
    } else if (c != ',' && !TakeLiteral(format, i, out)) {
      out += c;
    }
  }
  return out;
}

/// `length` is the number of digits of the general form.
std::string Write(const Decimal& number, std::string_view format, int length) {
  const Standard standard(format);
  switch (standard.letter) {
    case 0:
      return format.empty() ? General(number, length) : Custom(number, format);
    case 'G':
      // G0 asks for no particular length and gets the default, unlike F0 and N0, where 0 means no
      // decimals.
      return General(number, standard.digits > 0 ? standard.digits : length);
    case 'F':
      return Fixed(number, standard.DigitsOr(2), false);
    case 'N':
      return Fixed(number, standard.DigitsOr(2), true);
    case 'P': {
      Decimal hundredfold = number;
      if (number.count > 0) hundredfold.point += 2;
      return Fixed(hundredfold, standard.DigitsOr(2), true) + '%';
    }
    default:
      // D and X end here for floating numbers, as Whole handles those letters for whole numbers
      // only.
      throw FormatError("no number format: " + std::string(format));
  }
}

std::string NotFinite(double value) {
  return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
}

/// `bits` is the value as hexadecimal digits show it.
std::string Whole(std::uint64_t magnitude, bool negative, std::uint64_t bits, std::string_view format) {
  const Standard standard(format);
  // The largest 64-bit number has 20 decimal digits, and std::to_chars adds no terminating null.
  char text[20];
  std::to_chars_result written;
  if (standard.letter == 'X') {
    written = std::to_chars(text, text + sizeof text, bits, 16);
    if (format[0] == 'X') {
      for (char* c = text; c != written.ptr; ++c) {
        if (*c >= 'a') *c = static_cast<char>(*c - 'a' + 'A');
      }
    }
    // The bits already hold the sign in two's complement, so no minus is written.
    negative = false;
  } else if (format.empty() || standard.letter == 'D' || standard.letter == 'R') {
    written = std::to_chars(text, text + sizeof text, magnitude);
  } else {
    // A length of 20 holds any 64-bit number, so the default general form does not fall back to an
    // exponent.
    return Write(Decimal(magnitude, negative), format, 20);
  }
  const auto length = static_cast<int>(written.ptr - text);
  std::string out;
  if (negative) out += '-';
  // The minus does not count as a digit: -5 with D3 is -005.
  if (standard.digits > length) out.append(static_cast<std::size_t>(standard.digits - length), '0');
  return out.append(text, written.ptr);
}

std::uint64_t Magnitude(std::int64_t value) {
  // Negates in unsigned arithmetic, because the smallest int64 has no positive counterpart.
  return value < 0 ? 0 - static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value);
}

}  // namespace

std::string ToText(double value, std::string_view format) {
  if (!std::isfinite(value)) return NotFinite(value);
  const Decimal number(value);
  // 17 significant digits are enough to tell any two doubles apart; 15 are used when the number
  // has no more than that.
  if (Standard(format).letter == 'R') return General(number, number.count > 15 ? 17 : 15);
  return Write(number, format, 15);
}

std::string ToText(float value, std::string_view format) {
  if (!std::isfinite(value)) return NotFinite(value);
  const Decimal number(value);
  if (Standard(format).letter == 'R') {
    const int digits = number.count > 7 ? 9 : 7;
    return General(Decimal::Nearest(value, digits), digits);
  }
  return Write(number, format, 7);
}

std::string ToText(std::int64_t value, std::string_view format) {
  return Whole(Magnitude(value), value < 0, static_cast<std::uint64_t>(value), format);
}

std::string ToText(std::uint64_t value, std::string_view format) {
  return Whole(value, false, value, format);
}

std::string ToText(std::int32_t value, std::string_view format) {
  // Going through 32 bits keeps hexadecimal at eight digits: -1 with X is FFFFFFFF.
  return Whole(Magnitude(value), value < 0, static_cast<std::uint32_t>(value), format);
}

std::string ToText(bool value) { return value ? "True" : "False"; }

}  // namespace engine
