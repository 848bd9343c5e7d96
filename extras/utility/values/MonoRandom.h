#pragma once
#include <vector>

#include "engine/base/Numbers.h"
#include "engine/scene/Component.h"
#include "utility/core/Ranges.h"

namespace ElbrinExtra::DataArchitecture {

/// Gives one of some numbers by chance.
class MonoRandomNumbers : public engine::Component {
  DESCRIBED(MonoRandomNumbers, engine::Component)
 public:
  std::vector<float> randomValues;
  float RandomFloat() const;  // 0 when there are none
};

/// Gives any number of a range.
class MonoRandomValue : public engine::Component {
  DESCRIBED(MonoRandomValue, engine::Component)
 public:
  RangeFloat range{0, 1};
  float RandomFloat() const { return range.Rnd(); }
  std::int32_t RandomInt() const { return engine::ToInt(RandomFloat()); }
};

}  // namespace ElbrinExtra::DataArchitecture
