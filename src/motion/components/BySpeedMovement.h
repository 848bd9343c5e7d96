#pragma once
#include "engine/reflect/Type.h"
#include "engine/tween/Tween.h"

namespace Tavomir {

/// Walks short ways at its own height, and turns. Each command takes the place of the one before, whose
/// callback then never comes; it ends when the object becomes inactive. Rotations are angles in degrees.
class BySpeedMovement : public engine::Component {
  DESCRIBED(BySpeedMovement, engine::Component)

 public:
  using Action = std::function<void()>;

  float MovingSpeed() const { return movingSpeed_; }  // in units per second
  void SetMovingSpeed(float speed) { movingSpeed_ = speed; }
  float AngularSpeed() const { return rotationSpeed_; }  // in degrees per second
  void SetAngularSpeed(float speed) { rotationSpeed_ = speed; }

  /// First sideways, then forward as it looks now.
  void MoveSnapToRelativeAxisOrMoveTo(glm::vec3 position, glm::vec3 rotation, Action action);
  void MoveToTargetThenRotate(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget);
  void RotateThenMoveToTarget(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget);
  /// Turns on the way: over all of it with `useMovingTime`, and only after a quarter of it with
  /// `delayRotation`.
  void RotateAndMoveToTarget(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget,
                             bool delayRotation, bool useMovingTime);
  /// At its moving speed when `speed` is 0.
  void MoveToTarget(glm::vec3 position, Action OnMovedToTarget, bool faceDirection, float speed = 0);
  void MoveToTargetByTime(glm::vec3 position, Action OnMovedToTarget, bool faceDirection, float duration);

 private:
  glm::vec3 FlatTarget(glm::vec3 position) const;
  float SecondsTo(glm::vec3 target) const;
  float SecondsToTurn(glm::vec3 direction) const;
  float SecondsToTurnTo(glm::vec3 rotation) const;
  engine::Tween Own(engine::Tween tween);
  engine::Tween Walk(glm::vec3 target, float seconds);
  void LookAt(glm::vec3 target, float seconds);
  engine::Tween Turn(glm::vec3 rotation, float seconds);
  void Begin();
  void Finish() const;

  float movingSpeed_ = 5, rotationSpeed_ = 45;
  Action onMovedToTarget_;  // of the last command that keeps one
};

}  // namespace Tavomir
