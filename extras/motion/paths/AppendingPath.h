#pragma once
#include <limits>
#include <optional>

#include "motion/paths/Interpolation.h"

namespace ElbrinExtra::Pathing {

/// A trail that grows at its end and can be cut at its start. Places on it are good until it changes.
class AppendingPath {
 public:
  // A point that is no farther from the last one, by the square of the way, counts as the same; one that
  // turns by less goes straight on.
  static constexpr float DistanceSqrEpsilon = std::numeric_limits<float>::denorm_min();
  static constexpr float AngleEpsilon = std::numeric_limits<float>::denorm_min();

  glm::vec3 upVec = engine::kUp;

  const std::vector<Point>& Points() const { return points_; }
  float Length() const { return points_.empty() ? 0 : points_.back().totalDist; }
  void Clear() { points_.clear(); }
  /// A point that goes straight on takes the place of the last one.
  void Append(glm::vec3 v);
  void TrimStart(float distance);

  // Beyond the ends is at the ends; none on an empty trail.
  std::optional<Interpolation> Interpolate(float dist) const;
  std::optional<Interpolation> InterpolateFromEnd(float dist) const { return Interpolate(Length() - dist); }

 private:
  std::vector<Point> points_;  // the oldest first
};

}  // namespace ElbrinExtra::Pathing
