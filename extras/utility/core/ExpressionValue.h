#pragma once
#include <string>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// A formula in x, such as 2*x+1. What cannot be evaluated is 0.
struct ExpressionValue {
  DESCRIBED(ExpressionValue)

  std::string expression;

  float GetValue(float x) const { return GetValue(expression, x); }
  /// Every letter x stands for the number, also in the name of a function.
  static float GetValue(const std::string& exp, float x);
};

}  // namespace ElbrinExtra
