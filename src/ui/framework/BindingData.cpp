#include "ui/framework/BindingData.h"

#include <stdexcept>

#include "app/assets/AssetManager.h"
#include "engine/reflect/Describe.h"
#include "engine/text/Format.h"
#include "utility/runtime/VectorExtensions.h"

namespace Corvane {

DESCRIBE(BindingData) {
  type.StandsFor<std::string>();
  type.Field<&BindingData::kind>("kind");
  type.Field<&BindingData::text>("text");
  type.Field<&BindingData::asset>("asset");
}

namespace {

template <class T> T Parse(std::string_view text) {
  T number = 0;
  engine::ParseNumber(text, number);
  return number;
}

template <class T> const T& Need(const engine::Value& value) {
  if (const T* same = value.As<T>()) return *same;
  throw std::invalid_argument("a " + engine::TypeOf<T>().FullName() + " is needed, not " + value.ToString());
}

}  // namespace

std::int32_t BindingData::IntValue() const { return Parse<std::int32_t>(text); }
float BindingData::FloatValue() const { return Parse<float>(text); }
glm::vec2 BindingData::Vector2Value() const { return Extensions::ToVector2(text); }
glm::vec3 BindingData::Vector3Value() const { return Extensions::ToVector3(text); }
glm::vec4 BindingData::Vector4Value() const { return Extensions::ToVector4(text); }
engine::Color BindingData::ColorValue() const {
  const glm::vec4 v = Vector4Value();
  return {v.r, v.g, v.b, v.a};
}

engine::Value BindingData::Value() const {
  switch (kind) {
    case Kind::Asset:
      return asset;
    case Kind::Float:
      return FloatValue();
    case Kind::Vector2:
      return Vector2Value();
    case Kind::Vector3:
      return Vector3Value();
    case Kind::Vector4:
      return Vector4Value();
    case Kind::Color:
      return ColorValue();
    case Kind::Bool:
      return BoolValue();
    case Kind::Int:
      return IntValue();
    case Kind::AssetRef:
      return Zumo::AssetManager::AssetManager::Instance().Find(text);
    default:
      return text;
  }
}

void BindingData::SetValue(const engine::Value& value) {
  switch (kind) {
    case Kind::Text: {
      const auto* given = value.As<std::string>();
      text = given ? *given : std::string();
      break;
    }
    case Kind::Asset:
      asset = value.AsObject();
      break;
    case Kind::Float:
    case Kind::Int:
      text = value.Plain().ToString();  // that of a big number has a unit
      break;
    case Kind::Vector2:
      text = Extensions::ToSerializeString(Need<glm::vec2>(value));
      break;
    case Kind::Vector3:
      text = Extensions::ToSerializeString(Need<glm::vec3>(value));
      break;
    case Kind::Vector4:
      text = Extensions::ToSerializeString(Need<glm::vec4>(value));
      break;
    case Kind::Color: {
      const auto& color = Need<engine::Color>(value);
      text = Extensions::ToSerializeString(glm::vec4(color.r, color.g, color.b, color.a));
      break;
    }
    case Kind::Bool:
      text = Need<bool>(value) ? "1" : "0";
      break;
    case Kind::AssetRef:
      break;
  }
}

}  // namespace Corvane
