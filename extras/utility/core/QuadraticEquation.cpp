#include "utility/core/QuadraticEquation.h"

#include <cmath>
#include <limits>

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

namespace ElbrinExtra {

DESCRIBE(QuadraticEquation) {
  type.Field<&QuadraticEquation::a>("a");
  type.Field<&QuadraticEquation::b>("b");
  type.Field<&QuadraticEquation::c>("c");
}

namespace {

constexpr float kNone = std::numeric_limits<float>::quiet_NaN();

}  // namespace

float QuadraticEquation::FindX(bool neg) const {
  if (a == 0) return b == 0 ? kNone : -c / b;
  const float d = b * b - 4 * a * c;
  if (d < 0) return kNone;
  return ((neg ? -1 : 1) * std::sqrt(d) - b) / (a + a);
}

std::string QuadraticEquation::ToString() const {
  return engine::Format("f(x) = {0}x^2 + {1}x + {2}", a, b, c);
}

float QuadraticEquation::FindA(float b, float c, float x) { return x == 0 ? kNone : -b / x - c / (x * x); }
float QuadraticEquation::FindB(float a, float c, float x) { return x == 0 ? kNone : -(a * x) - c / x; }

}  // namespace ElbrinExtra
