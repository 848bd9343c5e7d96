#pragma once
#include <cmath>
#include <cstdint>

// Numbers becoming other numbers, with a defined result for every input.

namespace engine {

/// To the nearest whole number; halves go to the even one.
inline double RoundToEven(double x) { return std::nearbyint(x); }
inline float RoundToEven(float x) { return std::nearbyint(x); }

/// Cut toward zero; what lies outside becomes the nearest end of the range, not-a-number becomes 0.
std::int32_t ToInt(double x);
std::int64_t ToLong(double x);

/// The nearest whole number (halves to even), with the same care.
inline std::int32_t RoundToInt(double x) { return ToInt(RoundToEven(x)); }

/// 32-bit arithmetic that wraps around.
inline std::int32_t WrapAdd(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) + static_cast<std::uint32_t>(b));
}
inline std::int32_t WrapMultiply(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) * static_cast<std::uint32_t>(b));
}

}  // namespace engine
