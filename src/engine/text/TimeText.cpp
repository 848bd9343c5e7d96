/*
 * Writes lengths of time and dates through one shared routine, WriteFields, which cuts a format
 * into runs of equal letters. Each ToText gives it a function from letter to number, so the known
 * letters differ while literals, padding and fractions are handled alike. An empty format is
 * replaced by a default beforehand.
 */
#include <cstdlib>

#include "engine/text/Format.h"
#include "engine/text/Literal.h"

namespace engine {
namespace {

void WritePadded(std::string& out, int value, std::size_t width) {
  const std::string digits = std::to_string(value);
  if (digits.size() < width) out.append(width - digits.size(), '0');
  out += digits;
}

/// A run of one letter is the value that `field` gives for it (negative: the letters stand for themselves),
/// with at least as many digits; a run of f is the first digits of the second's fraction.
template <class F> std::string WriteFields(std::string_view format, std::int64_t ticks, F&& field) {
  std::string out;
  for (std::size_t i = 0; i < format.size(); ++i) {
    // `i` now stands on the last kept character, and the loop steps past it.
    if (TakeLiteral(format, i, out)) continue;
    const char letter = format[i];
    std::size_t width = 1;
    while (i + 1 < format.size() && format[i + 1] == letter) {
      ++i;
      ++width;
    }
    if (letter == 'f' && width <= 7) {
      std::string fraction;
      // A tick is a ten-millionth of a second, hence seven digits. They are cut, not rounded: a
      // quarter second is 2500000, and ff writes 25.
      WritePadded(fraction, static_cast<int>(std::abs(ticks % TimeSpan::kTicksPerSecond)), 7);
      out.append(fraction, 0, width);
    } else if (const int value = field(letter, width); value >= 0) {
      WritePadded(out, value, width);
    } else {
      out.append(width, letter);
    }
  }
  return out;
}

}  // namespace

std::string ToText(TimeSpan value, std::string_view format) {
  std::string out;
  if (format.empty()) {
    // Only the general form writes the sign. The fields are made positive one by one, since each
    // carries the sign of the whole: minus 90 minutes gives -01:30:00.
    if (value.ticks < 0) out += '-';
    if (value.Days() != 0) out += std::to_string(std::abs(value.Days())) + '.';
    format = value.ticks % TimeSpan::kTicksPerSecond != 0 ? "hh:mm:ss.fffffff" : "hh:mm:ss";
  }
  return out + WriteFields(format, value.ticks, [value](char letter, std::size_t) {
           switch (letter) {
             case 'd':
               return std::abs(value.Days());
             case 'h':
               return std::abs(value.Hours());
             case 'm':
               return std::abs(value.Minutes());
             case 's':
               return std::abs(value.Seconds());
             default:
               return -1;
           }
         });
}

std::string ToText(DateTime value, std::string_view format) {
  if (format.empty()) format = "MM/dd/yyyy HH:mm:ss";
  return WriteFields(format, value.ticks, [value](char letter, std::size_t width) {
    switch (letter) {
      case 'y':
        // One or two letters take the year within its century: yy writes 26 for 2026.
        return width <= 2 ? value.Year() % 100 : value.Year();
      case 'M':
        return value.Month();
      case 'd':
        return value.Day();
      case 'H':
        return value.Hour();
      case 'm':
        return value.Minute();
      case 's':
        return value.Second();
      default:
        return -1;
    }
  });
}

}  // namespace engine
