#include "engine/base/Numbers.h"

#include <limits>

namespace engine {
namespace {

template <class T> T Saturate(double x) {
  // The largest 64-bit integer is no double: the first double above it is the limit.
  constexpr double end = -2.0 * static_cast<double>(std::numeric_limits<T>::min() / 2);
  if (std::isnan(x)) return 0;
  if (x >= end) return std::numeric_limits<T>::max();
  if (x <= -end) return std::numeric_limits<T>::min();
  return static_cast<T>(x);
}

}  // namespace

std::int32_t ToInt(double x) { return Saturate<std::int32_t>(x); }
std::int64_t ToLong(double x) { return Saturate<std::int64_t>(x); }

}  // namespace engine
