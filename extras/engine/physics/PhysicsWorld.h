#pragma once
#include <memory>
#include <vector>

#include "engine/physics/Collider.h"

namespace engine {

class BodyWorld;
class Rigidbody;

/// All colliders, with the boxes around them, so that most are passed over quickly.
class PhysicsWorld : public Object {
 public:
  static PhysicsWorld& Current();
  PhysicsWorld();
  ~PhysicsWorld() override;

  /// Calls with every collider whose box passes the test.
  template <class P, class F> void ForEach(P&& isNear, F&& call) {
    Refresh();
    for (const Entry& entry : entries_) {
      if (isNear(entry.bounds)) call(*entry.collider);
    }
  }

 private:
  friend class Collider;
  friend class ConfigurableJoint;
  friend class Rigidbody;
  struct Entry {
    Collider* collider;
    Bounds bounds;
  };
  void Enter(Collider& collider);
  void Leave(Collider& collider);
  void Note(Collider& collider);
  void Enter(Rigidbody& body);
  void Leave(Rigidbody& body);
  void BodiesChanged();  // or their joints
  void ShapeChanged(const Collider& collider);
  void Refresh();
  void Step();
  void Part(Collider& a, Collider& b);

  std::vector<Entry> entries_;
  std::vector<Ref<Collider>> noted_, moved_;  // since the last look, and since the last step
  std::unique_ptr<BodyWorld> bodies_;
};

}  // namespace engine
