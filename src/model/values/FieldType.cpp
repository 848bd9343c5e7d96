#include "model/values/FieldType.h"

#include "engine/reflect/ValueAccess.h"

using engine::ValueKind;

namespace ElbrinExtra {

FieldType FieldTypeExt::GetMatchingFieldType(const engine::Type& type) {
  switch (type.Kind()) {
    case ValueKind::Bool:
      return FieldType::Bool;
    case ValueKind::Int:
      return FieldType::Int;
    case ValueKind::Long:
      return FieldType::Long;
    case ValueKind::Float:
      return FieldType::Float;
    case ValueKind::Double:
      return FieldType::Double;
    case ValueKind::Color:
      return FieldType::Color;
    case ValueKind::Vector2:
    case ValueKind::IntVector2:
      return FieldType::Vector2;
    case ValueKind::Vector3:
    case ValueKind::IntVector3:
      return FieldType::Vector3;
    case ValueKind::Text:
      return FieldType::String;
    case ValueKind::Object:
      return type.IsInterface() ? FieldType::None : FieldType::VelmarObject;
    case ValueKind::List:
    case ValueKind::Dictionary:
      return FieldType::Array;
    default:
      break;
  }
  const engine::PlainForm* plain = type.Plain();
  const FieldType kind = plain ? GetMatchingFieldType(plain->access->type()) : FieldType::None;
  const bool isNumber = kind >= FieldType::Int && kind <= FieldType::Vector3 && kind != FieldType::Color;
  return isNumber ? kind : FieldType::None;
}

}  // namespace ElbrinExtra
