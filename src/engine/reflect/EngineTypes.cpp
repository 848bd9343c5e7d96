#include "engine/base/Bounds.h"
#include "engine/base/Curve.h"
#include "engine/base/Gradient.h"
#include "engine/base/Rect.h"
#include "engine/base/RectInt.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Format.h"

using namespace engine;

DESCRIBE_FROM_OUTSIDE(engine::Object) {}

DESCRIBE_FROM_OUTSIDE(engine::SceneObject) {
  type.Property<&SceneObject::Name, &SceneObject::SetName>("name").Stored();
  type.Property<&SceneObject::ActiveSelf, &SceneObject::SetActive>("active").Stored();
  type.Field<&SceneObject::layer>("layer");
  type.Property<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>("position").Stored();
  type.Property<&SceneObject::LocalEuler, &SceneObject::SetLocalEuler>("rotation").Stored();
  type.Property<&SceneObject::LocalScale, &SceneObject::SetLocalScale>("scale").Stored();
  type.Property<&SceneObject::IsActive>("IsActive");
  type.Property<&SceneObject::Position, &SceneObject::SetPosition>("WorldPosition");
  type.Method<&SceneObject::SetActive>("SetActive");
}

DESCRIBE_FROM_OUTSIDE(engine::Component) {
  type.Property<&Component::Enabled, &Component::SetEnabled>("enabled").Stored();
  type.Property<&Component::IsActiveAndEnabled>("IsActiveAndEnabled");
  type.Property<&Component::Owner>("Owner");
}

DESCRIBE_FROM_OUTSIDE(engine::Rect) {
  type.Field<&Rect::x>("x");
  type.Field<&Rect::y>("y");
  type.Field<&Rect::width>("width");
  type.Field<&Rect::height>("height");
}

DESCRIBE_FROM_OUTSIDE(engine::RectInt) {
  type.Field<&RectInt::x>("x");
  type.Field<&RectInt::y>("y");
  type.Field<&RectInt::width>("width");
  type.Field<&RectInt::height>("height");
}

DESCRIBE_FROM_OUTSIDE(engine::Bounds) {
  type.Field<&Bounds::center>("center");
  type.Field<&Bounds::size>("size");
}

DESCRIBE_FROM_OUTSIDE(engine::CurveKey) {
  type.Field<&CurveKey::time>("time");
  type.Field<&CurveKey::value>("value");
  type.Field<&CurveKey::inTangent>("inTangent");
  type.Field<&CurveKey::outTangent>("outTangent");
  type.Field<&CurveKey::inWeight>("inWeight");
  type.Field<&CurveKey::outWeight>("outWeight");
}

DESCRIBE_FROM_OUTSIDE(engine::Curve) { type.Field<&Curve::keys>("keys"); }

DESCRIBED_FROM_OUTSIDE(engine::Gradient::ColorKey)
DESCRIBE_FROM_OUTSIDE(engine::Gradient::ColorKey) {
  type.Field<&Gradient::ColorKey::color>("color");
  type.Field<&Gradient::ColorKey::time>("time");
}

DESCRIBED_FROM_OUTSIDE(engine::Gradient::AlphaKey)
DESCRIBE_FROM_OUTSIDE(engine::Gradient::AlphaKey) {
  type.Field<&Gradient::AlphaKey::alpha>("alpha");
  type.Field<&Gradient::AlphaKey::time>("time");
}

DESCRIBE_FROM_OUTSIDE(engine::Gradient) {
  type.Field<&Gradient::colorKeys>("colorKeys");
  type.Field<&Gradient::alphaKeys>("alphaKeys");
}

DESCRIBE_FROM_OUTSIDE(engine::DateTime) {
  type.Field<&DateTime::ticks>("ticks");
  type.Text<static_cast<std::string (*)(DateTime, std::string_view)>(&ToText)>();
}

DESCRIBE_FROM_OUTSIDE(engine::TimeSpan) {
  type.Field<&TimeSpan::ticks>("ticks");
  type.Text<static_cast<std::string (*)(TimeSpan, std::string_view)>(&ToText)>();
}
