#pragma once
#include <cstdint>
#include <string>

#include "engine/base/BigInteger.h"
#include "utility/core/Ranges.h"

namespace ElbrinExtra {

/// A number that grows with each step: by adding `delta`, multiplying with it, or as a power.
struct IncrementValue {
  DESCRIBED(IncrementValue)

  enum class Type { Add = 0, Mult = 1, Pow = 2 };
  enum class ClampType { None = 0, Min = 1, Max = 2, Both = 3 };
  friend DESCRIBED_ENUM(Type, Add, Mult, Pow);
  friend DESCRIBED_ENUM(ClampType, None, Min, Max, Both);

  Type type = Type::Add;
  float start = 0;  // at step 0
  float delta = 0;
  ClampType clampType = ClampType::None;  // the ends of `range` that count
  RangeFloat range;

  float GetValue(std::int32_t incre) const;
  double GetValueDouble(std::int32_t incre) const;
  /// Exact in whole units, however many there are. Throws std::overflow_error for a factor of more than 28
  /// digits and for what is not finite, std::out_of_range for a negative power.
  engine::BigInteger GetValueBigInt(std::int64_t incre) const;
  /// "f(x) = 5 - 2*x  , 0 <= f(x) <= 100"
  std::string GetFormula() const;
};

}  // namespace ElbrinExtra
