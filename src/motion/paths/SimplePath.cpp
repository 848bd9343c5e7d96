/*
 * Answers questions about a path in the scene: poses at a distance, nearest places, lengths.
 * Points are kept in the owner's local space and converted where world space is asked for. Most
 * lookups use the measured form, which ProcessedPath builds on first use and keeps until
 * RefreshProcessedPath drops it, so that has to follow a change of `path`. DistanceToPath and
 * WorldPoints read `path` itself and see changes at once.
 */
#include "motion/paths/SimplePath.h"

#include "engine/reflect/Describe.h"
#include "motion/paths/ProcessedLinearPath.h"
#include "utility/core/Math3DUtils.h"

namespace ElbrinExtra::Pathing {

DESCRIBE(SimplePath) {
  type.Field<&SimplePath::label>("label");
  type.Field<&SimplePath::path>("path");
}

namespace {

/// A point with the one to which it leads.
struct Step {
  const Point *from, *to;
  // Adding part of the stretch to the start of the step also works where a closed path returns to
  // its first point: from 30 with a stretch of 10, factor 0.5 gives 35. Blending the two totals
  // would run back towards 0.
  float DistanceAt(float factor) const { return from->totalDist + to->deltaDist * factor; }
};
// The steps point into the path's own points, so they are valid only as long as that path lives;
// here `processed_` keeps it.
std::vector<Step> StepsOf(const ProcessedLinearPath& path) {
  std::vector<Step> steps;
  for (const Point& point : path.points()) {
    if (point.next != Point::kNone) {
      steps.push_back({&point, &path.points()[static_cast<std::size_t>(point.next)]});
    }
  }
  return steps;
}

float DistanceSquared(glm::vec3 a, glm::vec3 b) { return glm::dot(a - b, a - b); }

}  // namespace

// Callers share ownership, so a refresh does not take the measured path away from those who still
// hold it.
std::shared_ptr<const ProcessedLinearPath> SimplePath::ProcessedPath() const {
  if (!processed_) processed_ = std::make_shared<ProcessedLinearPath>(path);
  return processed_;
}

SimplePath::Pose SimplePath::Placed(Pose pose, bool worldSpace) const {
  return worldSpace ? Pose{Owner().ToWorld(pose.pos), Owner().DirectionToWorld(pose.forward)} : pose;
}

std::optional<SimplePath::Pose> SimplePath::GetPathPosition(float distance, bool worldSpace) const {
  const auto found = ProcessedPath()->Interpolate(distance);
  if (!found) return std::nullopt;
  return Placed({found->position(), found->direction()}, worldSpace);
}

std::optional<SimplePath::Pose> SimplePath::GetPathStart(bool worldSpace) const {
  const std::vector<Point>& points = ProcessedPath()->points();
  if (points.empty()) return std::nullopt;
  return Placed({points.front().pos, points.front().dir}, worldSpace);
}

std::optional<SimplePath::Pose> SimplePath::GetPathEnd(bool worldSpace) const {
  const std::vector<Point>& points = ProcessedPath()->points();
  if (points.empty()) return std::nullopt;
  // On a closed path this is the last point, facing the first one, not the place where the round
  // is complete.
  return Placed({points.back().pos, points.back().dir}, worldSpace);
}

float SimplePath::FindNearestPathPoint(glm::vec3 pos, bool isWorldSpace) const {
  if (isWorldSpace) pos = Owner().ToLocal(pos);
  // A negative `nearest` marks that nothing was found yet, so the first step is taken whatever its
  // distance. Of equally near places the earlier one stays.
  float nearest = -1, best = 0;
  for (const Step& step : StepsOf(*ProcessedPath())) {
    const auto found = Math3DUtils::ClosestPointOnSegment(pos, step.from->pos, step.to->pos);
    const float distance = DistanceSquared(found.position, pos);
    if (nearest >= 0 && distance >= best) continue;
    best = distance;
    nearest = step.DistanceAt(found.factor);
  }
  return nearest;
}

std::optional<SimplePath::Approach> SimplePath::FindNearestPathPoint(const SimplePath& toPath) const {
  std::optional<Approach> nearest;
  float best = 0;
  const std::vector<Step> others = StepsOf(*toPath.ProcessedPath());
  for (const Step& a : StepsOf(*ProcessedPath())) {
    // The two paths may have different owners, so their points can only be compared in world
    // space. The factors that come back are fractions of each step and become distances along each
    // path.
    const glm::vec3 a1 = Owner().ToWorld(a.from->pos), a2 = Owner().ToWorld(a.to->pos);
    for (const Step& b : others) {
      const auto found = Math3DUtils::SegmentsShortestPath(a1, a2, toPath.Owner().ToWorld(b.from->pos),
                                                           toPath.Owner().ToWorld(b.to->pos));
      if (nearest && found.distanceSquared >= best) continue;
      best = found.distanceSquared;
      nearest = {a.DistanceAt(found.r1), b.DistanceAt(found.r2)};
    }
  }
  return nearest;
}

SimplePath::Projection SimplePath::DistanceToPath(glm::vec3 localPos) const {
  // With fewer than two points the result keeps -1 and `localPos` itself, so a negative
  // `distanceSquared` tells that nothing was found.
  Projection nearest{-1, localPos};
  const std::vector<glm::vec3> points = path.CompletePoints();
  for (std::size_t i = 1; i < points.size(); ++i) {
    const glm::vec3 found = Math3DUtils::ClosestPointOnSegment(localPos, points[i - 1], points[i]).position;
    const float distance = DistanceSquared(found, localPos);
    if (nearest.distanceSquared >= 0 && distance > nearest.distanceSquared) continue;
    nearest = {distance, found};
    // Nothing can be nearer than a point on the line itself.
    if (distance == 0) break;
  }
  return nearest;
}

float SimplePath::CalculatePathLength(float from, float to) const {
  // With a length of 40, the way from 35 to 5 is 40 + 5 - 35 = 10.
  return to >= from ? to - from : ProcessedPath()->length() + to - from;
}

std::vector<glm::vec3> SimplePath::WorldPoints() const {
  std::vector<glm::vec3> points = path.CompletePoints();
  // Worked out anew on each call, so the result follows the owner's current place.
  for (glm::vec3& point : points) point = Owner().ToWorld(point);
  return points;
}

}  // namespace ElbrinExtra::Pathing
