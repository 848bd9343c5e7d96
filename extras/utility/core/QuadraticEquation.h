#pragma once
#include <string>

#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// f(x) = a x^2 + b x + c. Where there is no answer it is not-a-number.
struct QuadraticEquation {
  DESCRIBED(QuadraticEquation)
  float a = 0, b = 0, c = 0;

  float Evaluate(float x) const { return c + (a * x * x + b * x); }
  /// Where f(x) is 0; `neg` takes the root with the minus sign.
  float FindX(bool neg = false) const;
  std::string ToString() const;

  // The missing one of the three, so that f(x) is 0.
  static float FindA(float b, float c, float x);
  static float FindB(float a, float c, float x);
  static float FindC(float a, float b, float x) { return -(a * x) * x - b * x; }
  static float FindX(float a, float b, float c) { return QuadraticEquation{a, b, c}.FindX(); }
};

}  // namespace ElbrinExtra
