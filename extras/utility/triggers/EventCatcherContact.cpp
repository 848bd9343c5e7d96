#include "utility/triggers/EventCatcherContact.h"

#include "engine/reflect/Describe.h"

using namespace engine;

namespace ElbrinExtra {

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
DESCRIBE(EventCatcherCollision2D) {
  type.Field<&EventCatcherCollision2D::onCollisionEnter2D>("onCollisionEnter2D");
  type.Field<&EventCatcherCollision2D::onCollisionStay2D>("onCollisionStay2D");
  type.Field<&EventCatcherCollision2D::onCollisionExit2D>("onCollisionExit2D");
}
DESCRIBE(EventCatcherTrigger2D) {
  type.Field<&EventCatcherTrigger2D::onTriggerEnter2D>("onTriggerEnter2D");
  type.Field<&EventCatcherTrigger2D::onTriggerStay2D>("onTriggerStay2D");
  type.Field<&EventCatcherTrigger2D::onTriggerExit2D>("onTriggerExit2D");
}

namespace {

/// One event for each moment.
template <class E, class M, class... A> void Choose(E& enter, E& stay, E& exit, M moment, const A&... what) {
  E* const events[] = {&enter, &stay, &exit};
  (*events[static_cast<int>(moment)])(what...);
}

/// Of all colliders of the object.
template <class R, class C> R HowTheyMeet(const SceneObject& object, C& other) {
  R record{&other, {}};
  for (const C* own : object.GetAll<C>()) {
    if (!own->IsActiveAndEnabled() || own->isTrigger) continue;
    const auto contacts = R::Of(*own, other).contacts;
    record.contacts.insert(record.contacts.end(), contacts.begin(), contacts.end());
  }
  return record;
}

}  // namespace

void EventCatcherCollision::Listen() { ListenTo(&Collider::CollisionEntered, &Collider::CollisionLeft); }
void EventCatcherCollision::Tell(Moment moment, Collider& other) {
  Choose(onCollisionEnter, onCollisionStay, onCollisionExit, moment, HowTheyMeet<Collision>(Owner(), other));
}

void EventCatcherTrigger::Listen() { ListenTo(&Collider::TriggerEntered, &Collider::TriggerLeft); }
void EventCatcherTrigger::Tell(Moment moment, Collider& other) {
  Choose(onTriggerEnter, onTriggerStay, onTriggerExit, moment, Ref(&other));
}

void EventCatcherCollision2D::Listen() {
  ListenTo(&Collider2D::CollisionEntered, &Collider2D::CollisionLeft);
}
void EventCatcherCollision2D::Tell(Moment moment, Collider2D& other) {
  Choose(onCollisionEnter2D, onCollisionStay2D, onCollisionExit2D, moment,
         HowTheyMeet<Collision2D>(Owner(), other));
}

void EventCatcherTrigger2D::Listen() { ListenTo(&Collider2D::TriggerEntered, &Collider2D::TriggerLeft); }
void EventCatcherTrigger2D::Tell(Moment moment, Collider2D& other) {
  Choose(onTriggerEnter2D, onTriggerStay2D, onTriggerExit2D, moment, Ref(&other));
}

}  // namespace ElbrinExtra
