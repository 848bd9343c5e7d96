/*
 * Copies escaped or quoted characters of a format unchanged, so that number and time formats share
 * one rule for them.
 */
#include "engine/text/Literal.h"

namespace engine {

bool TakeLiteral(std::string_view format, std::size_t& i, std::string& out) {
  const char mark = format[i];
  if (mark == '\\') {
    if (i + 1 < format.size()) out += format[++i];
    return true;
  }
  if (mark != '\'' && mark != '"') return false;
  while (++i < format.size() && format[i] != mark) out += format[i];
  return true;
}

}  // namespace engine
