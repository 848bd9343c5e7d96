#include "utility/presentation/MonoPunch.h"

#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra::MonoAnim {

DESCRIBE(PunchConfig) {
  type.Field<&PunchConfig::vibrato>("vibrato");
  type.Field<&PunchConfig::elasticity>("elasticity");
  type.Field<&PunchConfig::transformProperty>("transformProperty");
  type.Field<&PunchConfig::amountPosition>("amountPosition");
  type.Field<&PunchConfig::amountRotation>("amountRotation");
  type.Field<&PunchConfig::amountScale>("amountScale");
}
DESCRIBE(MonoPunch) {}

void MonoPunch::DoRun() {
  const auto punch = [this](PoseValue value, glm::vec3 amount) {
    SetupTween(Punch(Owner(), value, amount, Duration(), animConfig_.vibrato, animConfig_.elasticity));
  };
  position_ = Owner().LocalPosition();
  rotation_ = Owner().LocalEuler();
  scale_ = Owner().LocalScale();
  if (Punches(TransformProperty::Position)) punch(PoseValue::Position, animConfig_.amountPosition);
  if (Punches(TransformProperty::Rotation)) punch(PoseValue::Rotation, animConfig_.amountRotation);
  if (Punches(TransformProperty::Scale)) punch(PoseValue::Scale, animConfig_.amountScale);
}

void MonoPunch::DoRevert() {
  AMonoTweenAnimOf::DoRevert();
  if (Punches(TransformProperty::Position)) Owner().SetLocalPosition(position_);
  if (Punches(TransformProperty::Rotation)) Owner().SetLocalEuler(rotation_);
  if (Punches(TransformProperty::Scale)) Owner().SetLocalScale(scale_);
}

}  // namespace ElbrinExtra::MonoAnim
