#include "utility/triggers/EventCatcherContact.h"

#include <algorithm>

#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"

using namespace engine;

namespace ElbrinExtra {

DESCRIBE(EventCatcherContact) {}

DESCRIBE(EventCatcherCollision) {
  type.Field<&EventCatcherCollision::onCollisionEnter>("onCollisionEnter");
  type.Field<&EventCatcherCollision::onCollisionStay>("onCollisionStay");
  type.Field<&EventCatcherCollision::onCollisionExit>("onCollisionExit");
}

DESCRIBE(EventCatcherTrigger) {
  type.Field<&EventCatcherTrigger::onTriggerEnter>("onTriggerEnter");
  type.Field<&EventCatcherTrigger::onTriggerStay>("onTriggerStay");
  type.Field<&EventCatcherTrigger::onTriggerExit>("onTriggerExit");
}

void EventCatcherContact::Enter(Collider* other) {
  there_.push_back(other);
  enter_(other);
}

void EventCatcherContact::OnPhysics() {
  for (const Ref<Collider>& other : std::vector(there_)) {
    if (other) stay_(other);
  }
}

void EventCatcherContact::Exit(Collider* other) {
  // Only once: another collider of this object may still touch it.
  const auto found = std::find(there_.begin(), there_.end(), Ref(other));
  if (found != there_.end()) there_.erase(found);
  exit_(other);
}

// They listen for good, so that they hear the end also while their object is being hidden.

void EventCatcherCollision::OnWake() {
  for (Collider* own : Owner().GetAll<Collider>()) {
    own->CollisionEntered.Set<&EventCatcherCollision::Enter>(this);
    own->CollisionLeft.Set<&EventCatcherCollision::Exit>(this);
  }
}

void EventCatcherTrigger::OnWake() {
  for (Collider* own : Owner().GetAll<Collider>()) {
    own->TriggerEntered.Set<&EventCatcherTrigger::Enter>(this);
    own->TriggerLeft.Set<&EventCatcherTrigger::Exit>(this);
  }
}

}  // namespace ElbrinExtra
