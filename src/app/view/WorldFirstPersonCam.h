#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <optional>

#include "app/life/WorldSub.h"
#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"

namespace engine {
class Camera;
}

/// Walks through a world at eye level, as FirstPersonInput says, and stays where that is allowed. The world
/// keeps the place where the player has stopped, and where he looked.
class WorldFirstPersonCam : public WorldSub {
  DESCRIBED(WorldFirstPersonCam, engine::Component)

 public:
  engine::Ref<engine::Transform> moveRoot;   // the walker
  engine::Ref<engine::Transform> yawRoot;    // below it; turns to the sides
  engine::Ref<engine::Transform> pitchRoot;  // below that; looks up and down
  engine::Ref<engine::Camera> cam;
  float moveSpeed = 5;           // metres a second, with the stick at its edge
  float joystickTurnSpeed = 30;  // degrees a second, the same
  float dragTurnSpeed = 120;     // degrees for each unit of a drag
  float uprightPitch = 0;        // degrees down at the start, where a high screen would show much sky
  bool joystickTurn = false;     // sideways, the stick turns instead of stepping aside

  /// Since the world has begun.
  bool HasChanged() const { return hasChanged_; }
  /// None outside a world.
  std::optional<engine::Bounds> MoveBounds() const;
  glm::vec3 FlatForward() const;
  glm::vec3 FlatRight() const;

  void OnWorldInitCompleted() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void OnJoystick(glm::vec2 stick);
  void OnDrag(glm::vec2 speed);
  void Turn(glm::vec2 degrees);
  void Move(glm::vec2 way);
  void PlaceAt(glm::vec3 position);
  void LookAt(float pitch, float yaw);
  void Remember();
  bool IsInMachine() const;

  std::optional<glm::vec3> start_;  // where the first walk begins, and one that would begin in a machine
  bool hasChanged_ = false;
};
