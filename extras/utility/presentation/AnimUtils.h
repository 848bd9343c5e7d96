#pragma once
#include <span>

#include "engine/base/Curve.h"

namespace ElbrinExtra::AnimUtils {

/// How many numbers make a key: time and value; its two tangents; their two weights.
enum class MakeCurveMode { Simple = 2, WithTangents = 4, WithWeights = 6 };

/// A key for each group of numbers; what is left over at the end is ignored.
engine::Curve MakeCurve(MakeCurveMode mode, std::span<const float> values);

}  // namespace ElbrinExtra::AnimUtils
