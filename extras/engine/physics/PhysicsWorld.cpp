/*
 * Keeps the bounds of the active colliders up to date and tells colliders when they begin and
 * cease to touch. Colliders that may have moved are noted, Refresh measures them before each query
 * or step, and Step compares the moved ones with all entries. Contacts stand in touched_ on both
 * sides. Listeners may switch off or destroy colliders at any call, so Step holds references and
 * checks them again after each.
 */
#include "engine/physics/PhysicsWorld.h"

#include <algorithm>

#include "engine/object/Static.h"
#include "engine/physics/BodyWorld.h"
#include "engine/scene/Runtime.h"

namespace engine {

PhysicsWorld& PhysicsWorld::Current() { return Static<PhysicsWorld>(); }

PhysicsWorld::PhysicsWorld() { Runtime::Current().Physics.Add<&PhysicsWorld::Step>(this); }
// Defined here because destroying bodies_ needs the whole BodyWorld, which the header only
// declares.
PhysicsWorld::~PhysicsWorld() = default;

void PhysicsWorld::Enter(Collider& collider) {
  collider.place_ = entries_.size();
  // The bounds stay unset until the next Refresh, which is why the collider is noted at once.
  entries_.push_back({&collider, {}});
  Note(collider);
  ShapeChanged(collider);
}

void PhysicsWorld::Leave(Collider& collider) {
  // The last entry fills the gap, so its place_ must follow: when the first of three leaves, the
  // third moves to place 0. This also works for the last one itself.
  entries_[collider.place_] = entries_.back();
  entries_[collider.place_].collider->place_ = collider.place_;
  entries_.pop_back();
  ShapeChanged(collider);
  while (!collider.touched_.empty()) Part(collider, *collider.touched_.back());
}

void PhysicsWorld::Note(Collider& collider) {
  collider.isNoted_ = true;
  noted_.push_back(&collider);
}

void PhysicsWorld::Enter(Rigidbody& body) {
  // Made with the first body, and dropped by Step once it is empty.
  if (!bodies_) bodies_ = std::make_unique<BodyWorld>(*this);
  bodies_->Enter(body);
}
void PhysicsWorld::Leave(Rigidbody& body) { bodies_->Leave(body); }
void PhysicsWorld::BodiesChanged() {
  if (bodies_) bodies_->Changed();
}

void PhysicsWorld::ShapeChanged(const Collider& collider) {
  if (bodies_) bodies_->Changed(collider);
}

void PhysicsWorld::Refresh() {
  for (const Ref<Collider>& collider : noted_) {
    if (!collider) continue;
    // Cleared even for an inactive collider, so that it can be noted again later.
    collider->isNoted_ = false;
    if (!collider->IsActiveAndEnabled()) continue;
    entries_[collider->place_].bounds = collider->WorldBounds();
    // Several queries may refresh between two steps; the flag lets the collider into moved_ just
    // once.
    if (!std::exchange(collider->hasMoved_, true)) moved_.push_back(collider);
  }
  noted_.clear();
}

void PhysicsWorld::Part(Collider& a, Collider& b) {
  std::erase(a.touched_, &b);
  std::erase(b.touched_, &a);
  // If a collider has not yet been told that the other came, it is not told that it left. Clearing
  // the mark also cancels the news still due in Step.
  const auto hasHeard = [](Collider& one, const Collider& other) {
    if (one.unheard_ != &other) return true;
    one.unheard_ = nullptr;
    return false;
  };
  // Both are settled before any listener runs.
  const bool tellA = hasHeard(a, b), tellB = hasHeard(b, a);
  const bool isTrigger = a.isTrigger || b.isTrigger;
  if (tellA) (isTrigger ? a.TriggerLeft : a.CollisionLeft)(&b);
  if (tellB) (isTrigger ? b.TriggerLeft : b.CollisionLeft)(&a);
}

void PhysicsWorld::Step() {
  if (bodies_ && bodies_->IsEmpty()) bodies_.reset();
  if (bodies_) bodies_->Step();
  Refresh();
  // Emptied first, so whatever listeners move is kept for the next step.
  for (const Ref<Collider>& moved : std::exchange(moved_, {})) {
    if (!moved) continue;
    moved->hasMoved_ = false;
    if (!moved->IsActiveAndEnabled()) continue;
    std::vector<Ref<Collider>> now;  // those who hear of it may end any of them
    const Bounds around = entries_[moved->place_].bounds;
    for (const Entry& entry : entries_) {
      if (&entry.collider->Owner() == &moved->Owner() || !entry.bounds.Meets(around)) continue;
      if (moved->Ignores(*entry.collider)) continue;
      if (entry.collider->Meets(*moved)) now.push_back(entry.collider);
    }
    // A copy, because Part and its listeners change touched_ during the loop.
    const std::vector<Collider*> before = moved->touched_;
    for (Collider* other : before) {
      if (!moved) break;
      const bool isLeft = std::find(now.begin(), now.end(), Ref(other)) == now.end();
      // An earlier listener may have ended this contact already; then it is not parted twice.
      if (isLeft &&
          std::find(moved->touched_.begin(), moved->touched_.end(), other) != moved->touched_.end()) {
        Part(*moved, *other);
      }
    }
    for (const Ref<Collider>& other : now) {
      if (!moved || !moved->IsActiveAndEnabled()) break;
      if (!other || !other->IsActiveAndEnabled()) continue;
      if (std::find(before.begin(), before.end(), other.Get()) != before.end()) continue;
      // Written on both sides before anybody hears of it, so a listener that disables one of them
      // lets Leave find the contact and end it.
      moved->touched_.push_back(other.Get());
      other->touched_.push_back(moved.Get());
      const bool isTrigger = moved->isTrigger || other->isTrigger;
      Collider *a = moved.Get(), *b = other.Get();
      // Marks that b has yet to hear of a. If the listener of a ends the contact, Part clears the
      // mark and b hears of neither coming nor leaving.
      b->unheard_ = a;
      (isTrigger ? a->TriggerEntered : a->CollisionEntered)(b);
      if (other && std::exchange(b->unheard_, nullptr))
        (isTrigger ? b->TriggerEntered : b->CollisionEntered)(a);
    }
  }
}

}  // namespace engine
