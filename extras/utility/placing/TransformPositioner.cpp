#include "utility/placing/TransformPositioner.h"

#include "engine/reflect/Describe.h"
#include "utility/core/MathExtensions.h"

using engine::Transform;

namespace ElbrinExtra {

template <auto get, auto set>
void TransformPositioner::Describe(engine::TypeBuilder<TransformPositioner>& type, const char* all,
                                   const char* x, const char* y, const char* z) {
  using P = TransformPositioner;
  type.Property<&P::All<get>, &P::SetAll<set, glm::vec3>>(all);
  type.Property<&P::One<get, 0>, &P::SetOne<get, set, 0>>(x);
  type.Property<&P::One<get, 1>, &P::SetOne<get, set, 1>>(y);
  type.Property<&P::One<get, 2>, &P::SetOne<get, set, 2>>(z);
}

DESCRIBE(TransformPositioner) {
  using P = TransformPositioner;
  constexpr auto position = &Transform::Position, localPosition = &Transform::LocalPosition;
  constexpr auto setPosition = &Transform::SetPosition, setLocalPosition = &Transform::SetLocalPosition;

  type.Field<&P::customTarget>("customTarget");
  Describe<position, setPosition>(type, "Position", "X", "Y", "Z");
  type.Property<&P::Two<position, 0, 1>, &P::SetTwo<position, setPosition, 0, 1>>("PositionXY");
  type.Property<&P::Two<position, 0, 2>, &P::SetTwo<position, setPosition, 0, 2>>("PositionXZ");
  Describe<localPosition, setLocalPosition>(type, "LocalPosition", "LocalX", "LocalY", "LocalZ");
  type.Property<&P::Two<localPosition, 0, 1>, &P::SetTwo<localPosition, setLocalPosition, 0, 1>>(
      "LocalPositionXY");
  type.Property<&P::Two<localPosition, 0, 2>, &P::SetTwo<localPosition, setLocalPosition, 0, 2>>(
      "LocalPositionXZ");
  Describe<&Transform::Euler, &Transform::SetEuler>(type, "Euler", "EulerX", "EulerY", "EulerZ");
  Describe<&Transform::LocalEuler, &Transform::SetLocalEuler>(type, "LocalEuler", "LocalEulerX",
                                                              "LocalEulerY", "LocalEulerZ");
  Describe<&Transform::LocalScale, &Transform::SetLocalScale>(type, "Scale", "ScaleX", "ScaleY", "ScaleZ");
  type.Property<&P::All<&Transform::Rotation>, &P::SetAll<&Transform::SetRotation, glm::quat>>("Rotation");
  type.Property<&P::All<&Transform::LocalRotation>, &P::SetAll<&Transform::SetLocalRotation, glm::quat>>(
      "LocalRotation");
  type.Property<&P::ScaleUniform, &P::SetScaleUniform>("ScaleUniform");
  type.Property<&P::ScaleUniformXY, &P::SetScaleUniformXY>("ScaleUniformXY");
}

float TransformPositioner::ScaleUniform() const { return MathExtensions::Average(Target().LocalScale()); }
float TransformPositioner::ScaleUniformXY() const {
  return MathExtensions::Average(glm::vec2(Target().LocalScale()));
}
void TransformPositioner::SetScaleUniformXY(float scale) {
  Target().SetLocalScale({scale, scale, Target().LocalScale().z});
}

}  // namespace ElbrinExtra
