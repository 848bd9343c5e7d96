#pragma once
#include <cmath>
#include <cstdint>

// Numbers becoming other numbers, with a defined result for every input.

namespace engine {

/// To the nearest whole number; halves go to the even one.
inline double RoundToEven(double x) { return std::nearbyint(x); }
inline float RoundToEven(float x) { return std::nearbyint(x); }
/// The same at so many decimals, 0 to 15; others throw.
double RoundToDecimals(double x, int decimals);

/// Cut toward zero; what lies outside becomes the nearest end of the range, not-a-number becomes 0.
std::int32_t ToInt(double x);
std::int64_t ToLong(double x);

/// The nearest whole number (halves to even), with the same care.
inline std::int32_t RoundToInt(double x) { return ToInt(RoundToEven(x)); }

/// The lower bound counts first when the two are reversed.
inline float Clamp(float x, float min, float max) { return x < min ? min : x > max ? max : x; }
inline float Clamp01(float x) { return Clamp(x, 0, 1); }
/// Where x lies on the way from a (0) to b (1), not beyond either; 0 when there is no way.
inline float InverseLerp(float a, float b, float x) { return a == b ? 0 : Clamp01((x - a) / (b - a)); }

/// 32-bit arithmetic that wraps around.
inline std::int32_t WrapAdd(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) + static_cast<std::uint32_t>(b));
}
inline std::int32_t WrapMultiply(std::int32_t a, std::int32_t b) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(a) * static_cast<std::uint32_t>(b));
}

}  // namespace engine
