#include "motion/actions/ASMovePath.h"

#include "engine/base/Vectors.h"
#include "engine/reflect/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/FrameTime.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "motion/paths/SimplePath.h"

namespace ElbrinExtra::ActionSequence {

DESCRIBE(AMovePath) {
  type.Field<&AMovePath::moveToPath>("moveToPath");
  type.Field<&AMovePath::reverse>("reverse");
  type.Field<&AMovePath::snapDirectionOnBegin>("snapDirectionOnBegin");
}

DESCRIBE(ASMovePath) { type.Field<&ASMovePath::mover>("mover"); }

void AMovePath::Send(Mover& mover) {
  if (moveToPath) {
    const float distance = Approach(mover, [this](Mover& arrived, float from) { MoveOn(arrived, from); });
    if (snapDirectionOnBegin) Snap(mover, distance);
  } else {
    MoveOn(mover, {});
    const auto end = reverse ? path->GetPathEnd(true) : path->GetPathStart(true);
    if (snapDirectionOnBegin && end) Turn(mover, reverse ? -end->forward : end->forward);
  }
}

/// Along the path, from so far on it or from its very beginning.
void AMovePath::MoveOn(Mover& mover, std::optional<float> from) {
  const auto params = LastMove();
  params->flip = reverse;
  if (from) params->pathLimitFrom = reverse ? path->ProcessedPath()->length() - *from : *from;
  mover.MoveAlong(*path, params);
}

/// Turns it to where it goes first: to the path, or along it when it is as good as there.
void AMovePath::Snap(Mover& mover, float distance) const {
  const auto place = path->GetPathPosition(distance, true);
  if (!place) return;
  const glm::vec3 way = place->pos - mover.Owner().Position();
  const bool isThere = glm::length(way) <= engine::Time().delta * mover.moveSpeed;
  Turn(mover, !isThere ? way : reverse ? -place->forward : place->forward);
}

void AMovePath::Turn(Mover& mover, glm::vec3 forward) {
  mover.Owner().SetRotation(engine::LookRotation(forward));
}

}  // namespace ElbrinExtra::ActionSequence
