#include "motion/paths/AppendingPath.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "motion/paths/PathProcessUtils.h"

using namespace engine;

namespace ElbrinExtra::Pathing {

void AppendingPath::Append(glm::vec3 v) {
  if (points_.empty()) {
    Point first;
    first.pos = v;
    first.dir = kForward;
    first.up = upVec;
    points_.push_back(first);
    return;
  }
  Point& last = points_.back();
  const glm::vec3 way = v - last.pos;
  if (!(glm::dot(way, way) > DistanceSqrEpsilon)) return;
  if (points_.size() > 1) {
    Point& before = points_[points_.size() - 2];
    if (Angle(last.pos - before.pos, way) < AngleEpsilon) {
      last.pos = v;
      last.deltaDist = glm::distance(v, before.pos);
      last.totalDist = before.totalDist + last.deltaDist;
      last.dir = before.dir = Normalized(v - before.pos);
      return;
    }
  }
  Point added;
  added.index = last.index + 1;
  added.pos = v;
  added.dir = Normalized(way);
  added.up = upVec;
  added.deltaDist = glm::length(way);
  added.totalDist = last.totalDist + added.deltaDist;
  added.prev = last.index;
  last.next = added.index;
  last.dir = added.dir;
  points_.push_back(added);
}

void AppendingPath::TrimStart(float distance) {
  if (!(distance > 0)) return;
  if (distance > Length()) return Clear();
  const auto start = std::find_if(points_.rbegin(), points_.rend(),
                                  [distance](const Point& point) { return point.totalDist <= distance; });
  points_.erase(points_.begin(), start.base() - 1);
  Point& first = points_.front();
  const float diff = distance - first.totalDist;
  if (diff > 0) {
    Point& next = points_[1];
    first.pos = glm::mix(first.pos, next.pos, diff / next.deltaDist);
    next.deltaDist -= diff;
  }
  for (std::size_t i = 0; i < points_.size(); ++i) {
    Point& point = points_[i];
    const auto index = static_cast<std::int32_t>(i);
    point.index = index;
    point.UpdateLinked(index - 1, i + 1 < points_.size() ? index + 1 : Point::kNone);
    point.totalDist -= distance;
  }
  first.deltaDist = first.totalDist = 0;
}

std::optional<Interpolation> AppendingPath::Interpolate(float dist) const {
  return PathProcessUtils::Interpolate(points_, Clamp(dist, 0, Length()));
}

}  // namespace ElbrinExtra::Pathing
