/*
 * Finds places on a list of measured points, by distance from the start or by fractional index,
 * and samples a list in equal steps. Lookups by distance end in Interpolate, which relies on
 * `totalDist` not falling from one point to the next.
 */
#include "motion/paths/PathProcessUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"

namespace ElbrinExtra::Pathing {

std::optional<Interpolation> PathProcessUtils::Interpolate(const std::vector<Point>& points, float dist) {
  // The search runs from the back, so of several points at the same distance the last one is
  // found. An empty list, a distance before the first point and NaN match nothing.
  const auto found = std::find_if(points.rbegin(), points.rend(),
                                  [dist](const Point& point) { return point.totalDist <= dist; });
  if (found == points.rend()) return std::nullopt;
  const auto index = static_cast<std::int32_t>(points.rend() - found) - 1;
  const float diff = dist - found->totalDist;
  // Exactly on a point no next one is needed, which is how the end of an open path is still found.
  if (diff <= 0) return Interpolation(points, index);
  if (found->next == Point::kNone) return std::nullopt;
  // The length of a stretch is stored in the point where it ends. With points at 0, 4 and 10, a
  // `dist` of 7 finds index 1, `diff` 3 and `way` 6, so the factor is 0.5.
  const float way = points[static_cast<std::size_t>(found->next)].deltaDist;
  return Interpolation(points, index, found->next, way > 0 ? engine::Clamp01(diff / way) : 1);
}

std::optional<Interpolation> PathProcessUtils::InterpolateFromPoint(const std::vector<Point>& points,
                                                                    int pointIndex, float distance) {
  if (pointIndex < 0 || pointIndex >= static_cast<int>(points.size())) return std::nullopt;
  return Interpolate(points, points[static_cast<std::size_t>(pointIndex)].totalDist + distance);
}

std::optional<Interpolation> PathProcessUtils::InterpolatePosition(const std::vector<Point>& points,
                                                                   float index, bool clamped) {
  if (index < 0 && clamped) index = 0;
  // The negation also rejects NaN. Staying below size - 1 ensures that the point after `whole`
  // exists; an empty list lets no index pass.
  if (!(index >= 0 && index < static_cast<float>(points.size()) - 1)) return std::nullopt;
  const float whole = std::floor(index);
  return Interpolation(points, static_cast<int>(whole), static_cast<int>(whole) + 1, index - whole);
}

namespace {

template <class F>
std::vector<glm::vec3> Sample(const std::vector<Point>& points, int steps, float length, F&& place) {
  std::vector<glm::vec3> places;
  for (int i = 0; i < steps; ++i) {
    // Dividing first gives exactly 1 at the last step. Five steps over a length of 8 yield 0, 2,
    // 4, 6 and 8; a single step would divide by zero.
    const float dist = length * (static_cast<float>(i) / static_cast<float>(steps - 1));  // never beyond
    // Where nothing is found a default Interpolation fills in, so the result still has `steps`
    // entries.
    places.push_back(place(PathProcessUtils::Interpolate(points, dist).value_or(Interpolation())));
  }
  return places;
}

}  // namespace

std::vector<glm::vec3> PathProcessUtils::Explode(const std::vector<Point>& points, int steps, float length) {
  return Sample(points, steps, length, [](const Interpolation& i) { return i.position(); });
}

std::vector<glm::vec3> PathProcessUtils::SmoothExplode(const std::vector<Point>& points, int steps,
                                                       float length) {
  return Sample(points, steps, length, [](const Interpolation& i) { return i.smoothPosition(); });
}

}  // namespace ElbrinExtra::Pathing
