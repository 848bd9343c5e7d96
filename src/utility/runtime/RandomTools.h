#pragma once
#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/Random.h"

namespace Tavomir::RandomTools {

/// Up to `num_values` of the values, each at most once, in random order.
template <class T>
std::vector<T> PickRandom(std::vector<T> values, int num_values,
                          engine::Random& random = engine::Random::Shared()) {
  const auto count = static_cast<int>(values.size());
  const int picked = std::clamp(num_values, 0, count);
  for (int i = 0; i < picked; ++i) std::swap(values[i], values[random.Range(i, count)]);
  values.erase(values.begin() + picked, values.end());
  return values;
}

}  // namespace Tavomir::RandomTools
