#include "utility/triggers/NumberTransformer.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "utility/core/MathUtils.h"

namespace ElbrinExtra {

DESCRIBE(NumberTransformer::Transformation) {
  type.Field<&Transformation::type>("type");
  type.Field<&Transformation::a>("a");
  type.Field<&Transformation::b>("b");
  type.Field<&Transformation::curve>("curve");
}

DESCRIBE(NumberTransformer::ConfigEvents) {
  type.Field<&ConfigEvents::onValue>("onValue");
  type.Field<&ConfigEvents::onValueInt>("onValueInt");
  type.Field<&ConfigEvents::onValueFloat>("onValueFloat");
  type.Field<&ConfigEvents::onValueDouble>("onValueDouble");
}

DESCRIBE(NumberTransformer) {
  type.Field<&NumberTransformer::transformations>("transformations");
  type.Field<&NumberTransformer::events>("events");
  type.Method<&NumberTransformer::TransformInt>("TransformInt");
  type.Method<&NumberTransformer::TransformFloat>("TransformFloat");
  type.Method<&NumberTransformer::TransformDouble>("TransformDouble");
}

double NumberTransformer::Transformation::Transform(double d) const {
  switch (type) {
    case Type::Add:
      return a + d;
    case Type::Subtract:
      return d - a;
    case Type::Multiply:
      return a * d;
    case Type::Divide:
      return d / a;
    case Type::Modulus:
      return std::fmod(d, a);
    case Type::Power:
      return std::pow(d, a);
    case Type::Log:
      return std::log(d) / std::log(a);
    case Type::Min:
      return std::min(d, a);
    case Type::Max:
      return std::max(d, a);
    case Type::Lerp:
      return MathUtils::Lerp(a, b, d);
    case Type::LerpUnclamped:
      return MathUtils::LerpUnclamped(a, b, d);
    case Type::InverseLerp:
      return MathUtils::InverseLerp(a, b, d);
    case Type::InverseLerpUnclamped:
      return MathUtils::InverseLerpUnclamped(a, b, d);
    case Type::Clamp:
      return MathUtils::Clamp(d, a, b);
    case Type::Repeat:
      return MathUtils::Repeat(d, a, b);
    case Type::PingPong:
      return MathUtils::PingPong(d, a, b);
    case Type::Round:
      return engine::RoundToEven(d);
    case Type::RoundPoints:
      return engine::RoundToDecimals(d, std::clamp(engine::ToInt(a), 0, 15));
    case Type::Ceil:
      return std::ceil(d);
    case Type::Floor:
      return std::floor(d);
    case Type::Sin:
      return std::sin(d);
    case Type::Cos:
      return std::cos(d);
    case Type::Tan:
      return std::tan(d);
    case Type::Cotan:
      return 1 / std::tan(d);
    case Type::Sinh:
      return std::sinh(d);
    case Type::Cosh:
      return std::cosh(d);
    case Type::Tanh:
      return std::tanh(d);
    case Type::Cotanh:
      return 1 / std::tanh(d);
    case Type::Asin:
      return std::asin(d);
    case Type::Acos:
      return std::acos(d);
    case Type::Atan:
      return std::atan(d);
    case Type::Sqrt:
      return std::sqrt(d);
    case Type::Absolute:
      return std::abs(d);
    case Type::Exponent:
      return std::exp(d);
    case Type::Reciprocal:
      return 1 / d;
    case Type::Truncate:
      return std::trunc(d);
    case Type::Fraction:
      return d - std::trunc(d);
    case Type::Curve:
      return curve.keys.empty() ? d : curve.Evaluate(static_cast<float>(d));
  }
  return d;
}

double NumberTransformer::Calculate(double value) const {
  for (const Transformation& step : transformations) value = step.Transform(value);
  return value;
}

void NumberTransformer::TransformDouble(double value) {
  const double result = Calculate(value);
  events.onValue();
  events.onValueInt(engine::ToInt(result));
  events.onValueFloat(static_cast<float>(result));
  events.onValueDouble(result);
}

}  // namespace ElbrinExtra
