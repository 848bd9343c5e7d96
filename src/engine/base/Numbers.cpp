#include "engine/base/Numbers.h"

#include <limits>
#include <stdexcept>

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

double RoundToDecimals(double x, int decimals) {
  if (decimals < 0 || decimals > 15) throw std::out_of_range("A number is rounded to 0 to 15 decimals");
  if (std::abs(x) >= 1e16) return x;  // has none
  const double scale = std::pow(10.0, decimals);
  return RoundToEven(x * scale) / scale;
}

std::int32_t ToInt(double x) { return Saturate<std::int32_t>(x); }
std::int64_t ToLong(double x) { return Saturate<std::int64_t>(x); }

}  // namespace engine
