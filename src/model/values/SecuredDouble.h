#pragma once
#include <cmath>
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Numbers.h"
#include "engine/reflect/Type.h"
#include "model/values/SecuredNumber.h"

/// The game's big number: gold, costs, incomes. As text it is scaled by thousands and has a unit: 1500 is
/// "1.5k", 3.2e15 is "3.2aa".
class SecuredDouble : public SecuredNumber<SecuredDouble, double> {
 public:
  /// What stands behind a number that was divided by ten to the power of `exponent`.
  struct Unit {
    std::int32_t exponent = 0;
    std::string name;
  };

  constexpr SecuredDouble() = default;
  template <FitsInto<double> T>
  constexpr SecuredDouble(T value) : SecuredNumber(static_cast<double>(value)) {}  // NOLINT: implicit

  SecuredDouble Floor() const { return std::floor(Value()); }
  SecuredDouble Ceiling() const { return std::ceil(Value()); }
  /// Halves go to the even number.
  SecuredDouble Round() const { return engine::RoundToEven(Value()); }
  SecuredDouble Pow(double power) const { return std::pow(Value(), power); }

  float AsFloat() const { return static_cast<float>(Value()); }
  std::int32_t AsInt() const { return engine::ToInt(Value()); }
  std::int64_t AsLong() const { return engine::ToLong(Value()); }
  bool AsBool(float epsilon) const { return Value() > epsilon; }
  bool True() const { return AsBool(0.3f); }

  /// An empty format writes all digits: 1234.5678 is "1.2345678k".
  std::string ToString(std::string_view format = "0.#") const { return ToString(FindUnit(Value()), format); }
  std::string ToString(const Unit& unit, std::string_view format) const;

  static const Unit& FindUnit(double value);
  /// The units of every later text: 0 for letters in alphabetical order (the usual ones), 1 for powers of ten
  /// ("1.5e15"), any other number for short names ("Qu", "Sx").
  static void SetUnit(std::int32_t units);
};

DESCRIBED_FROM_OUTSIDE(SecuredDouble)
