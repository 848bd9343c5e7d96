/*
 * Scans the fields of a date and time and leaves it to DateTime::Of whether they exist.
 */
#include "engine/text/ParseTime.h"

#include <cstdio>
#include <stdexcept>

namespace engine {

bool ParseTime(const std::string& text, DateTime& time) {
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, end = 0;
  const int read =
      std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d%n", &year, &month, &day, &hour, &minute, &end);
  // %n is not counted in `read`; comparing its position with the size refuses trailing characters.
  if (read != 5 || text.size() != static_cast<std::size_t>(end)) return false;
  try {
    time = DateTime::Of(year, month, day, hour, minute);
    return true;
  } catch (const std::out_of_range&) {
    return false;
  }
}

}  // namespace engine
