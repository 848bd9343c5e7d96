#pragma once
#include "engine/base/Numbers.h"
#include "engine/reflect/Type.h"
#include "engine/reflect/Value.h"

namespace Corvane {

/// A plain constant that a designer chose: a number of some type, a vector or a colour.
struct PrimitiveData {
  DESCRIBED(PrimitiveData)

  enum class Type : int { Bool, Int, Float, Double, Vector2, Vector3, Vector4, Color };
  friend DESCRIBED_ENUM(Type, Bool, Int, Float, Double, Vector2, Vector3, Vector4, Color);

  Type type = Type::Bool;
  double doubleValue = 0;     // of bools and numbers
  glm::vec4 vector4Value{0};  // of vectors and colours

  bool BoolValue() const { return doubleValue > 0; }
  std::int32_t IntValue() const { return engine::ToInt(doubleValue); }
  float FloatValue() const { return static_cast<float>(doubleValue); }
  double DoubleValue() const { return doubleValue; }
  glm::vec2 Vector2Value() const { return vector4Value; }
  glm::vec3 Vector3Value() const { return vector4Value; }
  glm::vec4 Vector4Value() const { return vector4Value; }
  engine::Color ColorValue() const {
    return {vector4Value.r, vector4Value.g, vector4Value.b, vector4Value.a};
  }
  engine::Value Value() const;
};

}  // namespace Corvane
