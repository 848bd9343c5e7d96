#pragma once
#include <optional>
#include <unordered_map>

#include "motion/paths/Interpolation.h"

namespace ElbrinExtra::Pathing {

struct LinearPath;

/// A path whose points were measured, to find places on it by their distance from its start.
class ProcessedLinearPath {
 public:
  explicit ProcessedLinearPath(const LinearPath& path);
  ProcessedLinearPath(const ProcessedLinearPath&) = delete;

  /// Whoever reads paths very often can have all that lies in the same 1/CachedPrecision of a unit share the
  /// place that was worked out for the first of them. Vehicles would jerk.
  static inline bool AllowCachedInterpolation = false;
  static constexpr std::int64_t CachedPrecision = 16;

  const bool isClosed;
  const std::vector<Point>& points() const { return points_; }
  float openLength() const { return openLength_; }
  /// With the way back to the first point when it is closed.
  float length() const { return length_; }

  /// An open path ends at both ends, a closed one goes round. None on a path without length or points.
  std::optional<Interpolation> Interpolate(float dist) const;
  /// So many places (at least two) in equal steps.
  std::vector<glm::vec3> Explode(int steps) const;
  std::vector<glm::vec3> SmoothExplode(int steps) const;
  /// How far along the path it is to where a line from v1 to v2 first crosses it. The way that closes a path
  /// does not count.
  std::optional<float> IntersectSegment(glm::vec3 v1, glm::vec3 v2) const;

 private:
  std::optional<Interpolation> FindCached(float dist) const;

  std::vector<Point> points_;
  float openLength_ = 0, length_ = 0;
  mutable std::unordered_map<std::int64_t, Interpolation> cachedInterps_;
};

}  // namespace ElbrinExtra::Pathing
