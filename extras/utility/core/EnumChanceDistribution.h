#pragma once
#include <algorithm>
#include <cstddef>
#include <vector>

#include "engine/base/Random.h"
#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

/// Keys, each with its own chance at the same place: 0.25 is one time in four.
template <class T> class EnumChanceDistribution {
  DESCRIBED_TEMPLATE(EnumChanceDistribution) {
    type.template Field<&EnumChanceDistribution::fulfill>("fulfill");
    type.template Field<&EnumChanceDistribution::keys>("keys");
    type.template Field<&EnumChanceDistribution::values>("values");
  }

 public:
  bool fulfill = false;  // the last key takes the chance that the others leave
  std::vector<T> keys;
  std::vector<float> values;

  /// The key at which the chances, added up, reach `t`.
  T Evaluate(float t, const T& defaultValue = {}) const {
    float sum = 0;
    for (std::size_t i = 0; i < std::min(keys.size(), values.size()); ++i) {
      sum += values[i];
      if (t <= sum) return keys[i];
    }
    return fulfill && !keys.empty() ? keys.back() : defaultValue;
  }
  T GetRandom(const T& defaultValue = {}, engine::Random& random = engine::Random::Shared()) const {
    return Evaluate(random.Value(), defaultValue);
  }
};

}  // namespace ElbrinExtra
