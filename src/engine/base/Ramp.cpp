#include "engine/base/Ramp.h"

#include <algorithm>

namespace engine {
namespace {

/// Calls `mix` with the values before and after the moment, and how far it is between them.
template <class T, class F> T Read(const std::vector<T>& values, float t, T none, F mix) {
  if (values.empty()) return none;
  const float at = std::clamp(t, 0.0f, 1.0f) * static_cast<float>(values.size() - 1);
  const auto index = static_cast<std::size_t>(at);
  return mix(values[index], values[std::min(index + 1, values.size() - 1)], at - static_cast<float>(index));
}

float Mix(float a, float b, float t) { return a + (b - a) * t; }

}  // namespace

float RampAt(const std::vector<float>& values, float t) { return Read(values, t, 1.0f, &Mix); }

Color RampAt(const std::vector<Color>& values, float t) {
  return Read(values, t, Color(), [](const Color& a, const Color& b, float s) {
    return Color{Mix(a.r, b.r, s), Mix(a.g, b.g, s), Mix(a.b, b.b, s), Mix(a.a, b.a, s)};
  });
}

}  // namespace engine
