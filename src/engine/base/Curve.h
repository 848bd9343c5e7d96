#pragma once
#include <vector>

namespace engine {

struct CurveKey {
  float time = 0, value = 0;
  float inTangent = 0, outTangent = 0;  // the slope just before and just after
  float inWeight = 1 / 3.0f,
        outWeight = 1 / 3.0f;  // how far these reach, in parts of the way to the next key
  bool operator==(const CurveKey&) const = default;
};

/// A smooth line through keys in ascending time. Before the first and after the last key it is level.
struct Curve {
  std::vector<CurveKey> keys;

  static Curve Line(float fromTime, float fromValue, float toTime, float toValue);
  float Evaluate(float time) const;  // 0 without keys
  bool operator==(const Curve&) const = default;
};

}  // namespace engine
