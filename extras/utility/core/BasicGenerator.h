#pragma once
#include <algorithm>
#include <functional>
#include <glm/vec3.hpp>
#include <span>
#include <utility>
#include <vector>

#include "utility/core/MathUtils.h"
#include "utility/core/OrderedMap.h"

namespace ElbrinExtra::BasicGenerator {

/// `count` points from `genAPos`, each the one of up to `maxTries` that keeps best away from the points
/// before it and from `extraAvoid`. It tries no further once the best is more than `dist` away from all of
/// them.
std::vector<glm::vec3> GenerateSeparatedPositions(const std::function<glm::vec3()>& genAPos, int count,
                                                  float dist = 2, int maxTries = 10,
                                                  std::span<const glm::vec3> extraAvoid = {});

/// Directions spread evenly over the sphere, in a spiral from forward to backward.
std::vector<glm::vec3> GenerateEvenlySpaceSpherePositions(int points);

/// The keys by ascending value, with a new group at each gap between values that is unusually large. When all
/// values are equal, an empty group comes first and each key has its own.
template <class T>
std::vector<std::vector<T>> GroupByProximity(const OrderedMap<T, float>& ts0, float proximityFactor = 0.4f) {
  if (ts0.empty()) return {};
  std::vector<std::pair<T, float>> sorted(ts0.begin(), ts0.end());
  std::ranges::stable_sort(sorted, {}, &std::pair<T, float>::second);
  std::vector<float> gaps{0};
  for (std::size_t i = 1; i < sorted.size(); ++i) gaps.push_back(sorted[i].second - sorted[i - 1].second);

  const float threshold = MathUtils::CalculateBasicStatistics(gaps).stdDev * 3 * proximityFactor;
  std::vector<std::vector<T>> groups(1);
  for (std::size_t i = 0; i < sorted.size(); ++i) {
    if (threshold <= gaps[i]) groups.emplace_back();
    groups.back().push_back(sorted[i].first);
  }
  return groups;
}

}  // namespace ElbrinExtra::BasicGenerator
