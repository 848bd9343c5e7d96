#pragma once
#include "engine/reflect/Type.h"

/// A comparison with a number that a designer chose.
struct ValueOperator {
  DESCRIBED(ValueOperator)

  enum class Operator : int { Greater, GEqual, Equal, Less, LEqual, NotEqual };
  friend DESCRIBED_ENUM(Operator, Greater, GEqual, Equal, Less, LEqual, NotEqual);

  Operator op = Operator::Greater;
  double value = 0;

  /// Equal allows for less than 0.01, NotEqual asks for more than 0.1. Throws for an unknown operator.
  bool Meets(double v) const;
  bool operator==(const ValueOperator&) const = default;
};
