#pragma once
#include <memory>
#include <optional>

#include "engine/base/Vectors.h"
#include "engine/scene/SceneObject.h"
#include "motion/paths/LinearPath.h"

namespace ElbrinExtra::Pathing {

class ProcessedLinearPath;

/// A line in the scene, such as the way into a dock. Distances are measured along it from its first point.
class SimplePath : public engine::Component {
  DESCRIBED(SimplePath, engine::Component)

 public:
  std::string label;
  LinearPath path;

  /// Measured once; movers that are under way keep the one with which they began.
  std::shared_ptr<const ProcessedLinearPath> ProcessedPath() const;
  void RefreshProcessedPath() { processed_.reset(); }  // after a change of `path`

  struct Pose {
    glm::vec3 pos{0}, forward = engine::kForward;
  };
  // None on a path without points.
  std::optional<Pose> GetPathPosition(float distance, bool worldSpace) const;
  std::optional<Pose> GetPathStart(bool worldSpace) const;
  std::optional<Pose> GetPathEnd(bool worldSpace) const;

  /// The distance of the point that is nearest to `pos`; -1 on a path with fewer than two points.
  float FindNearestPathPoint(glm::vec3 pos, bool isWorldSpace) const;
  struct Approach {
    float fromDistance, toDistance;
  };
  /// Where the two paths come nearest to each other.
  std::optional<Approach> FindNearestPathPoint(const SimplePath& toPath) const;
  struct Projection {
    float distanceSquared = -1;
    glm::vec3 localProj;
  };
  /// The same for the points as they were authored, in the space of the path.
  Projection DistanceToPath(glm::vec3 localPos) const;

  /// From one distance forward to the other, over the end of the path when that lies between.
  float CalculatePathLength(float from, float to) const;
  std::vector<glm::vec3> WorldPoints() const;

 private:
  Pose Placed(Pose pose, bool worldSpace) const;

  mutable std::shared_ptr<const ProcessedLinearPath> processed_;
};

}  // namespace ElbrinExtra::Pathing
