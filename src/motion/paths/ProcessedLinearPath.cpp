/*
 * Measures a path once, on construction, into points that know their neighbours, direction and
 * distance from the start. Interpolate first brings a distance into the range of the path, then
 * looks it up in those points, by way of a cache if that is allowed. The points do not change
 * afterwards, so cached places need no clearing.
 */
#include "motion/paths/ProcessedLinearPath.h"

#include <cmath>

#include "engine/base/Numbers.h"
#include "motion/paths/LinearPath.h"
#include "motion/paths/PathProcessUtils.h"
#include "utility/core/Math3DUtils.h"

using engine::Normalized;

namespace ElbrinExtra::Pathing {

ProcessedLinearPath::ProcessedLinearPath(const LinearPath& path) : isClosed(path.isClosed) {
  const std::int32_t count = path.Count();
  points_.resize(static_cast<std::size_t>(count));
  for (std::int32_t i = 0; i < count; ++i) {
    Point& point = points_[static_cast<std::size_t>(i)];
    point.index = i;
    point.pos = path[i];
    point.UpdateLinked(i > 0      ? i - 1
                       : isClosed ? count - 1
                                  : Point::kNone,
                       i < count - 1 ? i + 1
                       : isClosed    ? 0
                                     : Point::kNone);
    // On a closed path the first point has a `prev` too, so its `deltaDist` is the closing
    // stretch, while its `totalDist` stays 0. A closed square with sides of 10 has totals 0, 10,
    // 20 and 30, an open length of 30 and a length of 40.
    if (point.prev != Point::kNone) point.deltaDist = glm::distance(path[point.prev], point.pos);
    if (i > 0) point.totalDist = points_[static_cast<std::size_t>(i - 1)].totalDist + point.deltaDist;
    if (point.next != Point::kNone) {
      point.dir = Normalized(path[point.next] - point.pos);
    } else if (point.prev != Point::kNone) {
      // The last point of an open path leads nowhere and takes the direction in which it is
      // reached.
      point.dir = Normalized(point.pos - path[point.prev]);
    }
  }
  if (count == 0) return;
  openLength_ = points_.back().totalDist;
  length_ = openLength_ + (isClosed ? points_.front().deltaDist : 0);
}

std::optional<Interpolation> ProcessedLinearPath::Interpolate(float dist) const {
  // Rounding down wraps negative distances as well: with a length of 40, -5 becomes 35 and 45
  // becomes 5.
  dist = isClosed ? engine::Clamp(dist - std::floor(dist / length_) * length_, 0, length_)
                  : engine::Clamp(dist, 0, length_);
  return AllowCachedInterpolation ? FindCached(dist) : PathProcessUtils::Interpolate(points_, dist);
}

std::optional<Interpolation> ProcessedLinearPath::FindCached(float dist) const {
  // On a closed path of length 0 the wrap in Interpolate divides by zero, and a NaN must not be
  // turned into a key.
  if (std::isnan(dist)) return std::nullopt;
  // With 16 keys to a unit, a distance of 2.5 has key 40. A hit returns the place stored for the
  // first distance with that key, not one for `dist`.
  const std::int64_t key = engine::ToLong(double{dist} * CachedPrecision);
  const auto cached = cachedInterps_.find(key);
  if (cached != cachedInterps_.end()) return cached->second;
  const auto found = PathProcessUtils::Interpolate(points_, dist);
  if (found) cachedInterps_.emplace(key, *found);
  return found;
}

std::vector<glm::vec3> ProcessedLinearPath::Explode(int steps) const {
  return PathProcessUtils::Explode(points_, steps, length_);
}
std::vector<glm::vec3> ProcessedLinearPath::SmoothExplode(int steps) const {
  return PathProcessUtils::SmoothExplode(points_, steps, length_);
}

// Of several crossings the one nearest to `v1` wins, not the one that comes first on the path.
// Starting at index 1 pairs each point with the one before it, which leaves out the closing
// stretch.
std::optional<float> ProcessedLinearPath::IntersectSegment(glm::vec3 v1, glm::vec3 v2) const {
  std::optional<float> along;
  float best = 0;
  for (std::size_t i = 1; i < points_.size(); ++i) {
    const Point &a = points_[i - 1], &b = points_[i];
    const auto hit = Math3DUtils::SegmentsApproxIntersect(v1, v2, a.pos, b.pos);
    if (!hit) continue;
    const float distance = glm::dot(*hit - v1, *hit - v1);
    if (along && distance > best) continue;
    best = distance;
    along = a.totalDist + glm::distance(a.pos, *hit);
  }
  return along;
}

}  // namespace ElbrinExtra::Pathing
