#include "utility/triggers/PositionPassingTrigger.h"

#include "engine/reflect/Describe.h"
#include "utility/runtime/Updater.h"

namespace ElbrinExtra {

DESCRIBE(PositionPassingTrigger) {
  using Trigger = PositionPassingTrigger;
  type.Property<&Trigger::Reference, &Trigger::SetReference>("reference").Stored();
  type.Field<&Trigger::radius>("radius");
  type.Field<&Trigger::onPassing>("onPassing");
}

void PositionPassingTrigger::SetReference(engine::Ref<engine::Transform> reference) {
  if (reference == reference_) return;
  reference_ = reference;
  prevDistSqr1_.reset();
  prevDistSqr2_.reset();
}

void PositionPassingTrigger::OnEnable() { Updater::Register(this); }
void PositionPassingTrigger::OnDisable() { Updater::Unregister(this); }

void PositionPassingTrigger::DoUpdate(float, UpdateType, bool) {
  if (!reference_) return;
  const glm::vec3 way = reference_->Position() - Owner().Position();
  const float distSqr = glm::dot(way, way);
  const bool hasTurned =
      prevDistSqr1_ && prevDistSqr2_ && (*prevDistSqr1_ >= *prevDistSqr2_) != (distSqr >= *prevDistSqr1_);
  prevDistSqr2_ = prevDistSqr1_;  // before it tells, since whoever hears it may choose another reference
  prevDistSqr1_ = distSqr;
  if (hasTurned && distSqr <= radius * radius) onPassing();
}

}  // namespace ElbrinExtra
