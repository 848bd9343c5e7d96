#include "model/values/ParamBundle.h"

#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"

using engine::Value;

namespace ElbrinExtra::DataArchitecture {

DESCRIBE(ParamBundle) {
  type.Field<&ParamBundle::type>("type");
  type.Field<&ParamBundle::objC>("objC").Runtime();
  type.Field<&ParamBundle::obj>("obj");
  type.Field<&ParamBundle::color>("color");
  type.Field<&ParamBundle::str>("str");
  type.Field<&ParamBundle::num>("num");
  type.Field<&ParamBundle::boo>("boo");
  type.Field<&ParamBundle::vec>("vec");
}

ParamBundle::ParamBundle(const Value& value) {
  if (const engine::Type* valueType = value.GetType()) SwitchToType(*valueType);
  switch (type) {
    case FieldType::Bool:
      boo = *value.As<bool>();
      break;
    case FieldType::Int:
    case FieldType::Long:
    case FieldType::Float:
    case FieldType::Double:
      num = value.Plain().ToString();
      break;
    case FieldType::Color:
      color = *value.As<engine::Color>();
      break;
    case FieldType::String:
      str = *value.As<std::string>();
      break;
    case FieldType::VelmarObject:
      obj = value.AsObject();
      break;
    case FieldType::Vector3:
      if (auto* vector = value.As<glm::vec3>()) {
        vec = *vector;
        break;
      }
      [[fallthrough]];
    default:
      type = FieldType::None;
      objC = value;
  }
}

namespace {
template <class T> Value NumberIn(const std::string& text) {
  T number = 0;
  engine::ParseNumber(text, number);
  return number;
}
}  // namespace

Value ParamBundle::GetValue(FieldType kind) const {
  switch (kind) {
    case FieldType::None:
      return objC;
    case FieldType::Bool:
      return boo;
    case FieldType::Int:
      return NumberIn<std::int32_t>(num);
    case FieldType::Long:
      return NumberIn<std::int64_t>(num);
    case FieldType::Float:
      return NumberIn<float>(num);
    case FieldType::Double:
      return NumberIn<double>(num);
    case FieldType::Color:
      return color;
    case FieldType::Vector2:
      return glm::vec2(vec);
    case FieldType::Vector3:
      return vec;
    case FieldType::String:
      return str;
    case FieldType::VelmarObject:
      return obj;
    default:
      return {};
  }
}

void ParamBundle::CopyValues(const ParamBundle& from) {
  const FieldType kept = type;
  *this = from;
  type = kept;
}

}  // namespace ElbrinExtra::DataArchitecture
