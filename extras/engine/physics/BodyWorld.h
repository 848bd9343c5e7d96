#pragma once
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/physics/Rigidbody.h"

namespace engine {

class Collider;
class ConfigurableJoint;
class PhysicsWorld;

/// Moves the bodies among the colliders. It exists only while there are any.
class BodyWorld {
 public:
  explicit BodyWorld(PhysicsWorld& colliders);
  ~BodyWorld();

  void Enter(Rigidbody& body);
  void Leave(Rigidbody& body);
  bool IsEmpty() const { return bodies_.empty(); }
  /// Bodies or their joints are others than before.
  void Changed() { isStale_ = true; }
  /// A collider has come, goes, or has another shape.
  void Changed(const Collider& collider);
  void Step();

 private:
  struct Library;
  struct Moved;
  struct Joint;
  struct Ground;

  void Clear();
  void Build();
  void Join(const Moved& moved, const ConfigurableJoint& joint);
  void FindGround();
  void Take(Moved& moved);
  void Return();

  PhysicsWorld& colliders_;
  std::vector<Rigidbody*> bodies_;
  bool isStale_ = true;
  std::unique_ptr<Library> library_;
  std::vector<std::unique_ptr<Moved>> moved_;  // those above others first
  std::vector<std::unique_ptr<Joint>> joints_;
  std::unordered_map<Ref<Collider>, std::unique_ptr<Ground>> ground_;  // what is near to bodies
};

}  // namespace engine
