#pragma once
#include <vector>

#include "engine/base/Curve.h"
#include "engine/scene/Component.h"
#include "utility/runtime/TypedEvents.h"

namespace ElbrinExtra {

/// Calculates with each number that it is given, and passes on the result.
class NumberTransformer : public engine::Component {
  DESCRIBED(NumberTransformer, engine::Component)

 public:
  enum class Type : std::int32_t {
    Add = 0,
    Subtract = 1,
    Multiply = 2,
    Divide = 3,
    Modulus = 4,
    Power = 5,
    Log = 6,
    Min = 10,
    Max = 11,
    Lerp = 100,
    LerpUnclamped = 101,
    InverseLerp = 102,
    InverseLerpUnclamped = 103,
    Clamp = 110,
    Repeat = 111,
    PingPong = 112,
    Round = 200,
    RoundPoints = 201,
    Ceil = 202,
    Floor = 203,
    Sin = 210,
    Cos = 211,
    Tan = 212,
    Cotan = 213,
    Sinh = 214,
    Cosh = 215,
    Tanh = 216,
    Cotanh = 217,
    Asin = 220,
    Acos = 221,
    Atan = 222,
    Sqrt = 230,
    Absolute = 231,
    Exponent = 232,
    Reciprocal = 233,
    Truncate = 234,
    Fraction = 235,
    Curve = 300,
  };
  friend DESCRIBED_ENUM(Type, Add, Subtract, Multiply, Divide, Modulus, Power, Log, Min, Max, Lerp,
                        LerpUnclamped, InverseLerp, InverseLerpUnclamped, Clamp, Repeat, PingPong, Round,
                        RoundPoints, Ceil, Floor, Sin, Cos, Tan, Cotan, Sinh, Cosh, Tanh, Cotanh, Asin, Acos,
                        Atan, Sqrt, Absolute, Exponent, Reciprocal, Truncate, Fraction, Curve);

  /// One step: `{ type: Divide, a: 2 }` halves the number, `{ type: Clamp, a: 0, b: 10 }` keeps it between
  /// two others.
  struct Transformation {
    DESCRIBED(Transformation)
    NumberTransformer::Type type = NumberTransformer::Type::Add;
    double a = 0, b = 0;
    engine::Curve curve;
    double Transform(double d) const;
  };
  struct ConfigEvents {
    DESCRIBED(ConfigEvents)
    engine::WiredEvent<> onValue;
    IntEvent onValueInt;  // cut toward zero
    FloatEvent onValueFloat;
    DoubleEvent onValueDouble;
  };
  std::vector<Transformation> transformations;
  ConfigEvents events;

  ConfigEvents& Events() { return events; }
  double Calculate(double value) const;
  void TransformInt(std::int32_t value) { TransformDouble(value); }
  void TransformFloat(float value) { TransformDouble(value); }
  void TransformDouble(double value);
};

}  // namespace ElbrinExtra
