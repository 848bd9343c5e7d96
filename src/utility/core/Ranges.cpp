/*
 * Implements the three range types for float, integer and double. Interpolation works on `a` and
 * `b` as written, so a reversed range runs downward, while clamping and random picks use Min and
 * Max, which are in order. The float and double types share one text format.
 */
#include "utility/core/Ranges.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/core/MathUtils.h"

namespace ElbrinExtra {
namespace {

template <class T> std::string Text(T a, T b, int decimals) {
  const std::string format = engine::Format("F{0}", decimals);
  return engine::ToText(a, format) + " - " + engine::ToText(b, format);
}

}  // namespace

DESCRIBE(RangeFloat) {
  type.Field<&RangeFloat::a>("a");
  type.Field<&RangeFloat::b>("b");
}
DESCRIBE(RangeInteger) {
  type.Field<&RangeInteger::a>("a");
  type.Field<&RangeInteger::b>("b");
}
DESCRIBE(RangeDouble) {
  type.Field<&RangeDouble::a>("a");
  type.Field<&RangeDouble::b>("b");
}

float RangeFloat::Lerp(float t, bool unclamped) const {
  return a + (b - a) * (unclamped ? t : engine::Clamp01(t));
}
float RangeFloat::InverseLerp(float x, bool unclamped) const {
  // Unclamped, a range with equal ends divides by zero and yields an infinity or not-a-number.
  return unclamped ? MathUtils::InverseLerpUnclamped(a, b, x) : engine::InverseLerp(a, b, x);
}
float RangeFloat::Clamp(float x) const { return engine::Clamp(x, Min(), Max()); }
std::string RangeFloat::ToString(int decs) const { return Text(a, b, decs); }

std::int32_t RangeInteger::Rnd(engine::Random& random) const { return random.RangeIncluding(Min(), Max()); }
std::int32_t RangeInteger::Lerp(float t) const {
  const auto from = static_cast<float>(a), to = static_cast<float>(b);
  // Float cannot hold every integer above 2^24, so an end may round outward: 16777219 becomes
  // 16777220. The final clamp brings the result back into the range.
  return std::clamp(engine::RoundToInt(from + (to - from) * engine::Clamp01(t)), Min(), Max());
}
float RangeInteger::InverseLerp(float x) const {
  return engine::InverseLerp(static_cast<float>(a), static_cast<float>(b), x);
}
float RangeInteger::Clamp(float x) const {
  // The result stays a float and is not rounded to a whole number: 3.7 in 2 to 5 remains 3.7.
  return engine::Clamp(x, static_cast<float>(Min()), static_cast<float>(Max()));
}
std::string RangeInteger::ToString() const { return engine::Format("{0} - {1}", a, b); }

double RangeDouble::Lerp(double t, bool unclamped) const {
  return unclamped ? MathUtils::LerpUnclamped(a, b, t) : MathUtils::Lerp(a, b, t);
}
double RangeDouble::InverseLerp(double x, bool unclamped) const {
  return unclamped ? MathUtils::InverseLerpUnclamped(a, b, x) : MathUtils::InverseLerp(a, b, x);
}
double RangeDouble::Clamp(double x) const { return MathUtils::Clamp(x, Min(), Max()); }
std::string RangeDouble::ToString(int decs) const { return Text(a, b, decs); }

}  // namespace ElbrinExtra
