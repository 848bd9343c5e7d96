#include "utility/triggers/ZVMEventTrigger.h"

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

namespace Tavomir {

DESCRIBE(ZVMEventTrigger) {
  type.Field<&ZVMEventTrigger::onTriggerEnterEvent>("onTriggerEnterEvent");
  type.Field<&ZVMEventTrigger::onTriggerEnterEventFromPhysicsEngine>("onTriggerEnterEventFromPhysicsEngine");
}

void ZVMEventTrigger::OnWake() {
  for (auto* own : Owner().GetAll<engine::Collider>()) {
    own->TriggerEntered.Set<&ZVMEventTrigger::Enter>(this);
  }
}

void ZVMEventTrigger::Enter(engine::Collider* other) {
  OnEntered(other);
  onTriggerEnterEventFromPhysicsEngine(other);
  cachedCollider_ = other;
  eventTriggered_ = true;
}

void ZVMEventTrigger::OnFrame() {
  if (std::exchange(eventTriggered_, false)) onTriggerEnterEvent(cachedCollider_);
}

}  // namespace Tavomir
