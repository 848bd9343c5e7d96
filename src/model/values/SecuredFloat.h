#pragma once
#include <cmath>
#include <string>
#include <string_view>

#include "engine/base/Numbers.h"
#include "engine/reflect/Type.h"
#include "engine/text/Format.h"
#include "model/values/SecuredNumber.h"

/// A 32-bit floating number of the game: a speed, a duration, a ratio.
class SecuredFloat : public SecuredNumber<SecuredFloat, float> {
 public:
  constexpr SecuredFloat() = default;
  template <FitsInto<float> T>
  constexpr SecuredFloat(T value) : SecuredNumber(static_cast<float>(value)) {}  // NOLINT: implicit

  SecuredFloat Floor() const { return std::floor(Value()); }
  SecuredFloat Ceiling() const { return std::ceil(Value()); }
  /// Halves go to the even number.
  SecuredFloat Round() const { return engine::RoundToEven(Value()); }
  SecuredFloat Pow(float power) const { return std::pow(Value(), power); }
  std::string ToString(std::string_view format = {}) const { return engine::ToText(Value(), format); }
};

DESCRIBED_FROM_OUTSIDE(SecuredFloat)
