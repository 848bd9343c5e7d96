/*
 * Reads a value from a curve of keys, each pair of neighbours being joined by a cubic Bezier.
 * Evaluate finds the pair around the time, then the Bezier parameter for that time, then the value
 * there.
 */
#include "engine/base/Curve.h"

#include <algorithm>

namespace engine {

Curve Curve::Line(float fromTime, float fromValue, float toTime, float toValue) {
  const float slope = toTime > fromTime ? (toValue - fromValue) / (toTime - fromTime) : 0;
  CurveKey from{fromTime, fromValue}, to{toTime, toValue};
  from.inTangent = from.outTangent = to.inTangent = to.outTangent = slope;
  return {{from, to}};
}

float Curve::Evaluate(float time) const {
  if (keys.empty()) return 0;
  // The first key later than the time, so of several keys at one time the last counts, and the
  // span below is never 0.
  const auto after = std::upper_bound(keys.begin(), keys.end(), time,
                                      [](float t, const CurveKey& key) { return t < key.time; });
  if (after == keys.begin()) return keys.front().value;
  if (after == keys.end()) return keys.back().value;
  const CurveKey &a = after[-1], &b = *after;
  const float span = b.time - a.time;
  // A Bezier curve between the keys; it takes some steps to find where it passes this time.
  const auto bezier = [](float p0, float p1, float p2, float p3, float s) {
    const float r = 1 - s;
    return r * r * r * p0 + 3 * r * r * s * p1 + 3 * r * s * s * p2 + s * s * s * p3;
  };
  const float t = (time - a.time) / span;
  float s = t;
  // With both weights at a third, time runs evenly along the Bezier and s is t. Otherwise s is
  // found by halving its range 24 times.
  if (a.outWeight != CurveKey().outWeight || b.inWeight != CurveKey().inWeight) {
    float low = 0, high = 1;
    for (int i = 0; i < 24; ++i) {
      s = (low + high) / 2;
      (bezier(0, a.outWeight, 1 - b.inWeight, 1, s) < t ? low : high) = s;
    }
  }
  // Line(0, 0, 2, 4) has slope 2 and inner points 1.33 and 2.67, which gives 2 at time 1.
  return bezier(a.value, a.value + a.outTangent * a.outWeight * span,
                b.value - b.inTangent * b.inWeight * span, b.value, s);
}

}  // namespace engine
