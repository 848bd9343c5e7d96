#include "ui/framework/switches/PropertyBlockSetter.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/runtime/Logger.h"

namespace Corvane {

DESCRIBE(PropertyBlockSetter::BlockValue) {
  type.Field<&BlockValue::name>("name");
  type.Field<&BlockValue::value>("value");
}
DESCRIBE(PropertyBlockSetter) {
  type.Field<&PropertyBlockSetter::renderer>("renderer");
  type.Field<&PropertyBlockSetter::setOnEnable>("setOnEnable");
  type.Field<&PropertyBlockSetter::clearOnDisable>("clearOnDisable");
  type.Field<&PropertyBlockSetter::values>("values");
  type.Method<&PropertyBlockSetter::Set>("Set");
  type.Method<&PropertyBlockSetter::Clear>("Clear");
}

void PropertyBlockSetter::Set() {
  if (!renderer) return;
  engine::PropertyBlock block = renderer->Properties();
  for (const BlockValue& one : values) {
    if (one.name.empty()) continue;
    const engine::PropertyId id(std::string_view(one.name));
    switch (one.value.kind) {
      case BindingData::Kind::Float:
        block.SetFloat(id, one.value.FloatValue());
        break;
      case BindingData::Kind::Vector4:
        block.SetVector(id, one.value.Vector4Value());
        break;
      case BindingData::Kind::Color:
        block.SetColor(id, one.value.ColorValue());
        break;
      case BindingData::Kind::Int:
        block.SetFloat(id, static_cast<float>(one.value.IntValue()));
        break;
      default:
        Logger::Error<PropertyBlockSetter>(&Owner(), "{0} not supported", engine::EnumName(one.value.kind));
    }
  }
  renderer->SetProperties(block);
}

void PropertyBlockSetter::Clear() {
  if (renderer) renderer->SetProperties({});
}

void PropertyBlockSetter::OnWake() {
  if (!renderer) renderer = Owner().Get<engine::Renderer>();
}
void PropertyBlockSetter::OnEnable() {
  if (setOnEnable) Set();
}
void PropertyBlockSetter::OnDisable() {
  if (clearOnDisable) Clear();
}

}  // namespace Corvane
