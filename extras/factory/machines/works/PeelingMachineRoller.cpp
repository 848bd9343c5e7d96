#include "factory/machines/works/PeelingMachineRoller.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "utility/presentation/ColliderIdentifier.h"

DESCRIBE(PeelingMachineRoller) { type.Field<&PeelingMachineRoller::forceStrength>("forceStrength"); }

void PeelingMachineRoller::OnWake() {
  body_ = Owner().Get<engine::Rigidbody>();
  originalPosition_ = Owner().Position();
  originalRotation_ = Owner().Rotation();
  for (auto* own : Owner().GetAll<engine::Collider>()) {
    own->TriggerEntered.Set<&PeelingMachineRoller::HandleOnTriggerEnterEvent>(this);
  }
}

void PeelingMachineRoller::Roll(glm::vec3 direction, std::function<void()> action) {
  body_->AddForce(direction * forceStrength);
  rolling_ = true;
  onCollided_ = std::move(action);
}

void PeelingMachineRoller::HandleOnTriggerEnterEvent(engine::Collider* collider) {
  const auto* identifier = collider->Owner().Get<Tavomir::ColliderIdentifier>();
  if (!rolling_ || !identifier || identifier->id != 1) return;
  rolling_ = false;
  Stop();                           // the log waits here until there is room for it
  const auto action = onCollided_;  // it may roll the next one
  if (action) action();
}

void PeelingMachineRoller::ResetToDefault() {
  rolling_ = false;
  Owner().SetActive(false);
  Owner().SetPose(originalPosition_, originalRotation_);
  Stop();
  Owner().SetActive(true);
}

void PeelingMachineRoller::Stop() { body_->velocity = body_->angularVelocity = glm::vec3(0); }
