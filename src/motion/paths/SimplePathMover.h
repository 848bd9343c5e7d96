#pragma once
#include "motion/SimpleMover.h"

namespace ElbrinExtra::Pathing {

class SimplePath;

/// Moves its object along a path.
class SimplePathMover : public SimpleMover {
  DESCRIBED(SimplePathMover, SimpleMover)

 public:
  struct PathMoveParams : MoveParams {
    DESCRIBED(PathMoveParams, MoveParams)

    bool pathLerpDirection = false;   // it turns slowly between points, not at them
    bool pathSmoothPosition = false;  // it cuts no corners, but swings through them
    // Distances at which it starts and ends, in place of the ends of the path. With either, it goes once.
    std::optional<float> pathLimitFrom, pathLimitTo;
  };

  engine::Ref<SimplePath> autoPath;  // which it follows when it is enabled and has nothing to go on with
  PathMoveParams autoPathParams;

  engine::Tween MoveAlong(SimplePath& path, const std::shared_ptr<PathMoveParams>& moveParams);
  /// Straight to the nearest point of the path, whose distance is `pathOffset`.
  engine::Tween MoveToPath(const SimplePath& path, float& pathOffset);
  /// That on which it moves.
  SimplePath* CurrentPath() const { return currentPath_.Get(); }

 protected:
  void OnCustomResume() override;

 private:
  engine::Ref<SimplePath> currentPath_;
};

}  // namespace ElbrinExtra::Pathing
