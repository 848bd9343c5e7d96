#include "utility/continuous/Mover.h"

#include <glm/geometric.hpp>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace ElbrinExtra::MonoAnim {

DESCRIBE(Mover) {
  type.Field<&Mover::targetOffset>("targetOffset");
  type.Field<&Mover::timeMode>("timeMode");
  type.Field<&Mover::speedSpace>("speedSpace");
  type.Field<&Mover::speed>("speed");
  type.Field<&Mover::time>("time");
}

glm::vec3 Mover::TargetWorldPos() const {
  const engine::SceneObject* parent = Trans().Parent();
  const glm::vec3 end = Trans().LocalPosition() + targetOffset;
  return parent ? parent->ToWorld(end) : end;
}

void Mover::SetTargetWorldPos(glm::vec3 position) {
  const engine::SceneObject* parent = Trans().Parent();
  targetOffset = (parent ? parent->ToLocal(position) : position) - Trans().LocalPosition();
}

void Mover::Begin() {
  cachedPos_ = Trans().LocalPosition();
  t_ = 0;
}

void Mover::Revert() {
  Trans().SetLocalPosition(cachedPos_);
  t_ = 0;
}

float Mover::PartOfWay() const {
  if (timeMode == TimeMode::TimeBased) return BackAndForth(t_, time);
  const bool isWorld = speedSpace == SpeedSpace::World;
  return BackAndForth(t_ * speed, glm::length(isWorld ? Trans().VectorToWorld(targetOffset) : targetOffset));
}

void Mover::DoAnim() {
  t_ += DeltaTime() * speedScale;
  Trans().SetLocalPosition(cachedPos_ + targetOffset * Ease(PartOfWay()));
}

}  // namespace ElbrinExtra::MonoAnim
