#include "motion/paths/SimplePathMover.h"

#include "engine/base/Numbers.h"
#include "engine/reflect/Describe.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "motion/paths/SimplePath.h"

using namespace engine;

namespace ElbrinExtra::Pathing {

DESCRIBE(SimplePathMover::PathMoveParams) {
  type.Field<&PathMoveParams::pathLerpDirection>("pathLerpDirection");
  type.Field<&PathMoveParams::pathSmoothPosition>("pathSmoothPosition");
  type.Field<&PathMoveParams::pathLimitFrom>("pathLimitFrom");
  type.Field<&PathMoveParams::pathLimitTo>("pathLimitTo");
}

DESCRIBE(SimplePathMover) {
  type.Field<&SimplePathMover::autoPath>("autoPath");
  type.Field<&SimplePathMover::autoPathParams>("autoPathParams");
}

Tween SimplePathMover::MoveAlong(SimplePath& path, const std::shared_ptr<PathMoveParams>& moveParams) {
  if (moveParams->pathLimitFrom || moveParams->pathLimitTo) moveParams->repeats = 0;
  const auto processed = path.ProcessedPath();
  const float length = processed->length();
  const float start = Clamp(moveParams->pathLimitFrom.value_or(0), 0, length);
  const float end = Clamp(moveParams->pathLimitTo.value_or(length), 0, length);
  SetCurrentLength(length);
  const Ref<SimplePath> on = &path;
  const auto step = [=, this](float value) {
    const MoveParams::Progress progress = moveParams->CalculateDistance(value, length);
    const auto place = processed->Interpolate(progress.distance);
    if (!place || !on) return;
    const glm::vec3 pos = moveParams->pathSmoothPosition ? place->smoothPosition() : place->position();
    const glm::vec3 forward = moveParams->pathLerpDirection ? place->direction() : place->point1()->dir;
    Advance(on->Owner().ToWorld(pos), on->Owner().DirectionToWorld(forward), progress, length,
            moveParams.get());
  };
  Tween tween =
      SetupTweenCommon(TweenNumber(start, end, std::abs(end - start) / moveSpeed, step), moveParams);
  const auto leave = [on, this] {
    if (currentPath_ == on) currentPath_ = nullptr;
  };
  return tween
      .OnStart([=, this] {
        currentPath_ = on;
        moveParams->onStart();
      })
      .OnComplete([=] {
        leave();
        moveParams->onComplete();
      })
      .OnStopped([=] {
        leave();
        moveParams->onKill();
      });
}

Tween SimplePathMover::MoveToPath(const SimplePath& path, float& pathOffset) {
  pathOffset = path.FindNearestPathPoint(Owner().Position(), true);
  const auto place = path.GetPathPosition(pathOffset, true);
  return MoveTo(place ? place->pos : Owner().Position());
}

void SimplePathMover::OnCustomResume() {
  if (autoPath) MoveAlong(*autoPath, std::make_shared<PathMoveParams>(autoPathParams));
}

}  // namespace ElbrinExtra::Pathing
