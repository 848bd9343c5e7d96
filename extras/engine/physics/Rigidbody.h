#pragma once
#include <optional>
#include <vector>

#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// How a push counts: over one step of physics, or at once; and by the mass, or whatever it weighs.
enum class ForceMode : std::uint8_t { Force, Acceleration, Impulse, VelocityChange };
DESCRIBED_ENUM(ForceMode, Force, Acceleration, Impulse, VelocityChange)

/// A continuous one does not slip through what is thin.
enum class CollisionDetectionMode : std::uint8_t { Discrete, Continuous };
DESCRIBED_ENUM(CollisionDetectionMode, Discrete, Continuous)

/// Lets physics move its object: it falls, is pushed, and comes to rest on colliders. Those on its object and
/// below, down to the next body, are its shape; triggers hinder nobody.
class Rigidbody final : public Component {
  DESCRIBED(Rigidbody, engine::Component)
 public:
  /// What physics leaves as it is; they add up.
  enum Constraints : std::int32_t {
    None = 0,
    FreezePositionX = 2,
    FreezePositionY = 4,
    FreezePositionZ = 8,
    FreezeRotationX = 16,
    FreezeRotationY = 32,
    FreezeRotationZ = 64
  };

  float mass = 1;
  // It loses so much of its speed in a second, the less the slower it is.
  float drag = 0, angularDrag = 0.05f;
  std::int32_t constraints = None;
  bool useGravity = true;
  bool isKinematic = false;  // it is moved by others, and pushes whoever is in its way
  CollisionDetectionMode collisionDetectionMode = CollisionDetectionMode::Discrete;

  glm::vec3 velocity{0}, angularVelocity{0};  // a second; in radians about each axis

  /// Pushes it in the next step, at its middle or at a point in the world.
  void AddForce(glm::vec3 force, ForceMode mode = ForceMode::Force, std::optional<glm::vec3> position = {});

  void OnEnable() override;
  void OnDisable() override;
  void OnHierarchyChanged() override;

 private:
  friend class BodyWorld;
  struct Push {
    glm::vec3 impulse;
    std::optional<glm::vec3> position;
  };
  std::vector<Push> pushes_;
};

}  // namespace engine
