#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>

#include "engine/base/Numbers.h"
#include "engine/base/Vectors.h"
#include "motion/paths/AInterpolation.h"
#include "utility/core/MathUtils.h"

/// Any value that the two points of an interpolation have, as it is between them: never beyond either, and
/// zero where a point is missing. `getter(point)` reads it from a point.
namespace ElbrinExtra::Points::InterpolationExt {

namespace detail {
template <class P, class F, class B> auto Blend(const P* a, const P* b, float ratio, F& getter, B& blend) {
  using Result = decltype(blend(getter(*a), getter(*b), ratio));
  return a && b ? blend(getter(*a), getter(*b), engine::Clamp01(ratio)) : Result{};
}
template <class F, class B> auto Read(const AInterpolation& i, F&& getter, B&& blend) {
  return Blend(i.AA(), i.AB(), i.Ratio(), getter, blend);
}
/// The getter gets points of their own type.
template <class T, class F, class B> auto Read(const AInterpolationOf<T>& i, F&& getter, B&& blend) {
  return Blend(i.A(), i.B(), i.Ratio(), getter, blend);
}
}  // namespace detail

template <class I, class F> float GetFloat(const I& i, F&& getter) {
  return detail::Read(i, getter, [](float a, float b, float t) { return glm::mix(a, b, t); });
}
template <class I, class F> double GetDouble(const I& i, F&& getter) {
  return detail::Read(i, getter, [](double a, double b, float t) { return MathUtils::Lerp(a, b, t); });
}
template <class I, class F> glm::vec2 GetVector2(const I& i, F&& getter) {
  return detail::Read(i, getter, [](glm::vec2 a, glm::vec2 b, float t) { return glm::mix(a, b, t); });
}
template <class I, class F> glm::vec3 GetVector3(const I& i, F&& getter) {
  return detail::Read(i, getter, [](glm::vec3 a, glm::vec3 b, float t) { return glm::mix(a, b, t); });
}
/// Turns and stretches the one into the other.
template <class I, class F> glm::vec3 GetVector3Slerp(const I& i, F&& getter) {
  return detail::Read(i, getter, [](glm::vec3 a, glm::vec3 b, float t) { return engine::Slerp(a, b, t); });
}
template <class I, class F> glm::quat GetQuaternion(const I& i, F&& getter) {
  return detail::Read(i, getter, [](const glm::quat& a, const glm::quat& b, float t) {
    return glm::normalize(glm::lerp(a, glm::dot(a, b) < 0 ? -b : b, t));
  });
}
template <class I, class F> glm::quat GetQuaternionSlerp(const I& i, F&& getter) {
  return detail::Read(i, getter,
                      [](const glm::quat& a, const glm::quat& b, float t) { return glm::slerp(a, b, t); });
}

}  // namespace ElbrinExtra::Points::InterpolationExt
