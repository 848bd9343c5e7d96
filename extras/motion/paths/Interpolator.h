#pragma once
#include <cmath>
#include <optional>
#include <vector>

#include "engine/base/Numbers.h"

/// Places on a list of linked points: `Interpolator::Interpolate<Interpolation>(points, 2.5f)`. IT is the
/// type of interpolation that is wanted.
namespace ElbrinExtra::Points::Interpolator {

/// None before the first point and behind the last one that leads on.
template <class IT, class PT> std::optional<IT> Interpolate(const std::vector<PT*>& points, float dist) {
  for (auto it = points.rbegin(); it != points.rend(); ++it) {
    PT* point = *it;
    if (!(point->TotalDist() <= dist)) continue;
    IT place;
    place.SetA(point);
    place.SetB(point);
    const float diff = dist - point->TotalDist();
    if (diff <= 0) return place;
    PT* next = point->Next();
    if (!next) return std::nullopt;
    place.SetB(next);
    place.SetRatio(next->DeltaDist() > 0 ? engine::Clamp01(diff / next->DeltaDist()) : 1);
    return place;
  }
  return std::nullopt;
}

template <class IT, class PT>
std::optional<IT> InterpolateFromPoint(const std::vector<PT*>& points, int pointIndex, float distance) {
  if (pointIndex < 0 || pointIndex >= static_cast<int>(points.size())) return std::nullopt;
  const PT* point = points[static_cast<std::size_t>(pointIndex)];
  return point ? Interpolate<IT>(points, point->TotalDist() + distance) : std::nullopt;
}

/// Halfway between the points 2 and 3 is 2.5. None from the last point on, and below 0 unless `clamped`.
template <class IT, class PT>
std::optional<IT> InterpolateIndex(const std::vector<PT*>& points, float index, bool clamped) {
  if (index < 0 && clamped) index = 0;
  if (!(index >= 0 && index < static_cast<float>(points.size()) - 1)) return std::nullopt;
  const auto whole = static_cast<std::size_t>(index);
  IT place;
  place.SetA(points[whole]);
  place.SetB(points[whole + 1]);
  place.SetRatio(index - static_cast<float>(whole));
  return place;
}

}  // namespace ElbrinExtra::Points::Interpolator
