#include "ui/framework/PrimitiveData.h"

#include "engine/reflect/Describe.h"

namespace Corvane {

DESCRIBE(PrimitiveData) {
  type.Field<&PrimitiveData::type>("type");
  type.Field<&PrimitiveData::doubleValue>("doubleValue");
  type.Field<&PrimitiveData::vector4Value>("vector4Value");
}

engine::Value PrimitiveData::Value() const {
  switch (type) {
    case Type::Bool:
      return BoolValue();
    case Type::Int:
      return IntValue();
    case Type::Float:
      return FloatValue();
    case Type::Double:
      return DoubleValue();
    case Type::Vector2:
      return Vector2Value();
    case Type::Vector3:
      return Vector3Value();
    case Type::Vector4:
      return Vector4Value();
    case Type::Color:
      return ColorValue();
  }
  return 0;
}

}  // namespace Corvane
