/*
 * Turns a movement command into linear tweens on the owner, with durations worked out from
 * distance, angle and speed. Commands stop what ran before through Begin, chain their legs by
 * OnComplete, and all but the one along the axes store their callback for Finish to call. The
 * steps share one id, so a single Stop reaches all the tweens of a command.
 */
#include "motion/components/BySpeedMovement.h"

#include <algorithm>

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "utility/runtime/DelayedActions.h"
#include "utility/runtime/TransformUtilities.h"

using namespace engine;

namespace Tavomir {

DESCRIBE(BySpeedMovement) {
  type.Field<&BySpeedMovement::movingSpeed_>("movingSpeed");
  type.Field<&BySpeedMovement::rotationSpeed_>("rotationSpeed");
}

void BySpeedMovement::MoveSnapToRelativeAxisOrMoveTo(glm::vec3 position, glm::vec3 rotation, Action action) {
  const glm::vec3 start = Owner().Position(), target = FlatTarget(position);
  // The way is split along the owner's right and forward axes, taken before he turns. A target 3
  // to the side and 4 ahead takes 0.6 and then 0.8 seconds at the default speed of 5.
  const glm::vec3 aside = Utilities::ProjectionPointOnVector(target - start, Owner().Right());
  const glm::vec3 ahead = Utilities::ProjectionPointOnVector(target - start, Owner().Forward());
  const float quarterTurn = 90 / rotationSpeed_, secondLeg = glm::length(ahead) / movingSpeed_;
  Begin();
  LookAt(start + aside, quarterTurn);
  Walk(start + aside, glm::length(aside) / movingSpeed_).OnComplete([=, this] {
    LookAt(target, quarterTurn);
    Walk(target, secondLeg).OnComplete([=, this] {
      Turn(rotation, SecondsToTurnTo(rotation)).OnComplete([action] {
        if (action) action();
      });
    });
  });
}

void BySpeedMovement::MoveToTargetThenRotate(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget) {
  onMovedToTarget_ = std::move(OnMovedToTarget);
  const glm::vec3 target = FlatTarget(position);
  Begin();
  LookAt(target, SecondsToTurn(position - Owner().Position()));
  Walk(target, SecondsTo(target)).OnComplete([=, this] {
    const float seconds = SecondsToTurnTo(rotation);
    Begin();  // also ends a look that still turns
    Turn(rotation, seconds).OnComplete([this] { Finish(); });
  });
}

void BySpeedMovement::RotateThenMoveToTarget(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget) {
  onMovedToTarget_ = std::move(OnMovedToTarget);
  const glm::vec3 target = FlatTarget(position);
  // Taken before the turn; as this command changes only the rotation until the walk starts, it
  // still fits then.
  const float movingTime = SecondsTo(target);
  Begin();
  Turn(rotation, SecondsToTurnTo(rotation)).OnComplete([=, this] {
    // It ends with the next command, as everything does: it would turn him back otherwise.
    LookAt(target, SecondsToTurn(position - Owner().Position()));
    Walk(target, movingTime).OnComplete([this] { Finish(); });
  });
}

void BySpeedMovement::RotateAndMoveToTarget(glm::vec3 position, glm::vec3 rotation, Action OnMovedToTarget,
                                            bool delayRotation, bool useMovingTime) {
  onMovedToTarget_ = std::move(OnMovedToTarget);
  const glm::vec3 target = FlatTarget(position);
  const float movingTime = SecondsTo(target);
  const float rotatingTime = useMovingTime ? movingTime : SecondsToTurnTo(rotation);
  Begin();
  if (delayRotation) {
    // The turn starts after a quarter of the way and is capped at the rest of it: with 4 seconds
    // of walking it begins at 1 and lasts at most 3.
    const float seconds = std::min(rotatingTime, 0.75f * movingTime);
    Extensions::Delay(*this, 0.25f * movingTime, [=, this] { Turn(rotation, seconds); });
  } else {
    Turn(rotation, rotatingTime);
  }
  Walk(target, movingTime).OnComplete([this] { Finish(); });
}

void BySpeedMovement::MoveToTarget(glm::vec3 position, Action OnMovedToTarget, bool faceDirection,
                                   float speed) {
  // The height is left out, as the walk doesn't change it. With 10 units to go and speed 0, the
  // default 5 gives 2 seconds.
  const float distance = glm::distance(FlatTarget(position), Owner().Position());
  MoveToTargetByTime(position, std::move(OnMovedToTarget), faceDirection,
                     distance / (speed != 0 ? speed : movingSpeed_));
}

void BySpeedMovement::MoveToTargetByTime(glm::vec3 position, Action OnMovedToTarget, bool faceDirection,
                                         float duration) {
  onMovedToTarget_ = std::move(OnMovedToTarget);
  const glm::vec3 target = FlatTarget(position);
  Begin();
  if (faceDirection) LookAt(target, SecondsToTurn(target - Owner().Position()));
  Walk(target, duration).OnComplete([this] { Finish(); });
}

// ---- steps

glm::vec3 BySpeedMovement::FlatTarget(glm::vec3 position) const {
  return {position.x, Owner().Position().y, position.z};
}

float BySpeedMovement::SecondsTo(glm::vec3 target) const {
  return glm::distance(target, Owner().Position()) / movingSpeed_;
}
float BySpeedMovement::SecondsToTurn(glm::vec3 direction) const {
  return Angle(direction, Owner().Forward()) / rotationSpeed_;
}
float BySpeedMovement::SecondsToTurnTo(glm::vec3 rotation) const {
  // The rotation is reduced to the direction it looks in, so the time covers the angle between the
  // two forwards: 90 degrees at 45 per second take 2 seconds.
  return SecondsToTurn(FromEuler(rotation) * kForward);
}

Tween BySpeedMovement::Own(Tween tween) {
  // The id lets Begin find the tween, and the link ends it when the owner becomes inactive.
  return tween.SetEase(Ease::Linear).SetId(this).Link(Owner(), /*whenInactive=*/true);
}

Tween BySpeedMovement::Walk(glm::vec3 target, float seconds) { return Own(MoveTo(Owner(), target, seconds)); }

void BySpeedMovement::LookAt(glm::vec3 target, float seconds) {
  constexpr float kNoWay = 1e-3f;  // shorter ones point anywhere
  const glm::vec3 way = target - Owner().Position();
  if (glm::length(way) > kNoWay) Own(RotateTo(Owner(), LookRotation(way), seconds));
}

Tween BySpeedMovement::Turn(glm::vec3 rotation, float seconds) {
  return Own(RotateTo(Owner(), FromEuler(rotation), seconds));
}

void BySpeedMovement::Begin() { Tweens::Stop(this); }

void BySpeedMovement::Finish() const {
  // Called through a copy, because a new command would overwrite onMovedToTarget_ and destroy the
  // function while it still runs.
  const Action action = onMovedToTarget_;  // it may give the next command
  if (action) action();
}

}  // namespace Tavomir
