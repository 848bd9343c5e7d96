#include "ui/framework/DataProviders.h"

#include "engine/reflect/Describe.h"
#include "engine/render/Device.h"
#include "utility/presentation/InspectorAttributes.h"

/// The game's constants, for whoever shows some; there are none yet.
struct Constants {
  DESCRIBED(Constants)
};
DESCRIBE(Constants) {}

namespace Corvane {

DESCRIBE(ObjectDataProvider) {
  type.Field<&ObjectDataProvider::data>("data");
  type.Property<&ObjectDataProvider::Data, &ObjectDataProvider::SetData>("Data");
}
DESCRIBE(PrimitiveDataProvider) {
  type.Field<&PrimitiveDataProvider::anInt>("anInt");
  type.Field<&PrimitiveDataProvider::aFloat>("aFloat");
  type.Field<&PrimitiveDataProvider::aDouble>("aDouble");
  type.Field<&PrimitiveDataProvider::aBool>("aBool");
  type.Field<&PrimitiveDataProvider::vector2>("vector2");
  type.Field<&PrimitiveDataProvider::vector3>("vector3");
  type.Field<&PrimitiveDataProvider::vector4>("vector4");
  type.Field<&PrimitiveDataProvider::securedInt>("securedInt");
  type.Field<&PrimitiveDataProvider::securedLong>("securedLong");
  type.Field<&PrimitiveDataProvider::securedDouble>("securedDouble");
  type.Field<&PrimitiveDataProvider::aString>("aString");
  type.Field<&PrimitiveDataProvider::aChar>("aChar");
  type.Method<&PrimitiveDataProvider::TriggerChanged>("TriggerChanged");
}
DESCRIBE(StaticDataProvider) {}
DESCRIBE(ConstantDataProvider) {}
DESCRIBE(QualitySettingDataProvider) {}
DESCRIBE(ScriptDataProvider) {
  type.Field<&ScriptDataProvider::type>("type").With<ElbrinExtra::TypeStringArrayAttribute>();
}

namespace {

constexpr std::int32_t kAll = 0xffff;

engine::Quality PictureQuality() {
  const engine::Device* device = engine::Device::Current();
  return device ? device->quality : engine::Quality();
}
bool SmoothEdges() { return PictureQuality().smoothEdges; }
std::int32_t Samples() { return PictureQuality().samples; }
std::int32_t ShadowSize() { return PictureQuality().shadowSize; }
std::int32_t ShadowSamples() { return PictureQuality().shadowSamples; }

}  // namespace

// What screens can show of the device that draws.
struct QualityValues {
  DESCRIBED(QualityValues)
};
DESCRIBE(QualityValues) {
  type.Property<&SmoothEdges>("SmoothEdges");
  type.Property<&Samples>("Samples");
  type.Property<&ShadowSize>("ShadowSize");
  type.Property<&ShadowSamples>("ShadowSamples");
}

void ObjectDataProvider::SetData(engine::Object* object) {
  data = object;
  IDataProvider::TriggerChanged(kAll);
}

const engine::Type* ObjectDataProvider::GetDataType() const { return engine::Value(data).GetType(); }

void PrimitiveDataProvider::TriggerChanged() { IDataProvider::TriggerChanged(kAll); }

const engine::Type* ConstantDataProvider::GetDataType() const { return &engine::TypeOf<Constants>(); }
const engine::Type* QualitySettingDataProvider::GetDataType() const {
  return &engine::TypeOf<QualityValues>();
}
const engine::Type* ScriptDataProvider::GetDataType() const {
  return type.empty() ? nullptr : engine::Type::Named(type);
}

}  // namespace Corvane
