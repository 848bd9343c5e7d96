#include "utility/presentation/AnimUtils.h"

namespace ElbrinExtra::AnimUtils {

engine::Curve MakeCurve(MakeCurveMode mode, std::span<const float> values) {
  engine::Curve curve;
  const auto count = static_cast<std::size_t>(mode);
  if (count < 2) return curve;
  for (; values.size() >= count; values = values.subspan(count)) {
    engine::CurveKey key{values[0], values[1]};
    if (mode == MakeCurveMode::WithTangents || mode == MakeCurveMode::WithWeights) {
      key.inTangent = values[2];
      key.outTangent = values[3];
    }
    if (mode == MakeCurveMode::WithWeights) {
      key.inWeight = values[4];
      key.outWeight = values[5];
    }
    curve.keys.push_back(key);
  }
  return curve;
}

}  // namespace ElbrinExtra::AnimUtils
