#pragma once
#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// The kinds of values that authored data can hold. The numbers are stored.
enum class FieldType : std::int32_t {
  None = 0,
  Bool = 100,
  Int = 200,
  Long = 210,
  Float = 300,
  Double = 310,
  Color = 400,
  Vector2 = 500,  // also of whole numbers
  Vector3 = 501,
  String = 700,
  VelmarObject = 800,  // any engine object
  Array = 1000,
};
DESCRIBED_ENUM(FieldType, None, Bool, Int, Long, Float, Double, Color, Vector2, Vector3, String, VelmarObject,
               Array)

namespace FieldTypeExt {
/// Of what stands for a plain number: the kind of that number.
FieldType GetMatchingFieldType(const engine::Type& type);
inline bool Matches(FieldType f, const engine::Type& type) { return f == GetMatchingFieldType(type); }
}  // namespace FieldTypeExt

}  // namespace ElbrinExtra
