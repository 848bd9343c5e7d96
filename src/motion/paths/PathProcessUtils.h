#pragma once
#include <optional>

#include "motion/paths/Interpolation.h"

/// Places on a list of measured points.
namespace ElbrinExtra::Pathing::PathProcessUtils {

/// None before the first point and behind the last one that leads on.
std::optional<Interpolation> Interpolate(const std::vector<Point>& points, float dist);
std::optional<Interpolation> InterpolateFromPoint(const std::vector<Point>& points, int pointIndex,
                                                  float distance);
/// Halfway between the points 2 and 3 is 2.5. None from the last point on, and below 0 unless `clamped`.
std::optional<Interpolation> InterpolatePosition(const std::vector<Point>& points, float index, bool clamped);

/// So many places (at least two) in equal steps, the first at 0 and the last at `length`.
std::vector<glm::vec3> Explode(const std::vector<Point>& points, int steps, float length);
std::vector<glm::vec3> SmoothExplode(const std::vector<Point>& points, int steps, float length);

}  // namespace ElbrinExtra::Pathing::PathProcessUtils
