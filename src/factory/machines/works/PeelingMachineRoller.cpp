#include "factory/machines/works/PeelingMachineRoller.h"

#include "engine/physics/Collider.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "utility/presentation/ColliderIdentifier.h"

using engine::Time;

DESCRIBE(PeelingMachineRoller) { type.Field<&PeelingMachineRoller::forceStrength>("forceStrength"); }

void PeelingMachineRoller::OnWake() {
  originalPosition_ = Owner().Position();
  originalRotation_ = Owner().Rotation();
  for (auto* own : Owner().GetAll<engine::Collider>()) {
    own->TriggerEntered.Set<&PeelingMachineRoller::HandleOnTriggerEnterEvent>(this);
  }
}

void PeelingMachineRoller::Roll(glm::vec3 direction, std::function<void()> action) {
  velocity_ += direction * forceStrength * Time().physicsStep;
  rolling_ = true;
  onCollided_ = std::move(action);
}

void PeelingMachineRoller::OnPhysics() {
  if (rolling_) Owner().SetPosition(Owner().Position() + velocity_ * Time().physicsStep);
}

void PeelingMachineRoller::HandleOnTriggerEnterEvent(engine::Collider* collider) {
  const auto* identifier = collider->Owner().Get<Tavomir::ColliderIdentifier>();
  if (!rolling_ || !identifier || identifier->id != 1) return;
  rolling_ = false;
  velocity_ = {};
  const auto action = onCollided_;  // it may roll the next one
  if (action) action();
}

void PeelingMachineRoller::ResetToDefault() {
  velocity_ = {};
  rolling_ = false;
  Owner().SetPose(originalPosition_, originalRotation_);
}
