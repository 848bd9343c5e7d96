#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

#include "engine/base/Random.h"
#include "engine/reflect/Type.h"

// Two ends of a range of numbers, in the order in which they were written: `a` may be the larger one. Min and
// Max put them in order; Lerp goes from `a` (0) to `b` (1), InverseLerp back, and neither leaves the range
// unless `unclamped`.

namespace ElbrinExtra {

struct RangeFloat {
  DESCRIBED(RangeFloat)

  float a = 0, b = 0;

  float Min() const { return std::min(a, b); }
  float Max() const { return std::max(a, b); }
  float Rnd(engine::Random& random = engine::Random::Shared()) const { return random.Range(Min(), Max()); }
  float Avg() const { return (a + b) * 0.5f; }
  float Lerp(float t, bool unclamped = false) const;
  float InverseLerp(float x, bool unclamped = false) const;
  float Clamp(float x) const;
  /// "1.50 - 3.00", with so many decimals.
  std::string ToString(int decs = 2) const;
  bool operator==(const RangeFloat&) const = default;
};

struct RangeInteger {
  DESCRIBED(RangeInteger)

  std::int32_t a = 0, b = 0;

  std::int32_t Min() const { return std::min(a, b); }
  std::int32_t Max() const { return std::max(a, b); }
  /// Both ends included.
  std::int32_t Rnd(engine::Random& random = engine::Random::Shared()) const;
  std::int32_t Lerp(float t) const;
  float InverseLerp(float x) const;
  float Clamp(float x) const;
  std::string ToString() const;
  bool operator==(const RangeInteger&) const = default;
};

struct RangeDouble {
  DESCRIBED(RangeDouble)

  double a = 0, b = 0;

  double Min() const { return std::min(a, b); }
  double Max() const { return std::max(a, b); }
  double Rnd(engine::Random& random = engine::Random::Shared()) const { return a + (b - a) * random.Value(); }
  double Avg() const { return (a + b) * 0.5; }
  double Lerp(double t, bool unclamped = false) const;
  double InverseLerp(double x, bool unclamped = false) const;
  double Clamp(double x) const;
  std::string ToString(int decs = 2) const;
  bool operator==(const RangeDouble&) const = default;
};

}  // namespace ElbrinExtra
