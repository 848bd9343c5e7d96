/*
 * Turns Euler angles into quaternions and back, and measures, blends and compares directions.
 * Inputs without a length or a clear axis get a fallback of their own, as dividing by their length
 * would give not-a-number.
 */
#include "engine/base/Vectors.h"

#include <cmath>

namespace engine {
namespace {

// Compared with a squared distance: points less than about 0.00001 apart are the same.
constexpr float kSameSquare = 9.99999944e-11f;
// Compared with the cosine of half the angle between two rotations, so about 0.16 degrees still
// count as the same.
constexpr float kSameTurn = 0.999998987f;

float Positive(float radians) {
  const float degrees = glm::degrees(radians);
  return degrees < 0 ? degrees + 360 : degrees;
}

template <class V> float AngleBetween(V a, V b) {
  const float lengths = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
  // Rounding can push the cosine just past 1, where acos gives not-a-number.
  return lengths > 0 ? glm::degrees(std::acos(glm::clamp(glm::dot(a, b) / lengths, -1.0f, 1.0f))) : 0;
}

template <class V> V WithLengthOne(V v) {
  const float length = glm::length(v);
  return length > 1e-5f ? v / length : V(0);
}

}  // namespace

glm::quat FromEuler(glm::vec3 degrees) {
  const glm::vec3 half = glm::radians(degrees) * 0.5f;
  // Already the sine and cosine for an angle of 0, which the loop leaves alone.
  glm::vec3 s = half, c(1);
  for (int i = 0; i < 3; ++i) {
    if (half[i] == 0) continue;  // most things turn about one axis
    s[i] = std::sin(half[i]);
    c[i] = std::cos(half[i]);
  }
  // The product of the three turns. Everything that is animated asks for it in each frame.
  return {c.y * c.x * c.z + s.y * s.x * s.z, c.y * s.x * c.z + s.y * c.x * s.z,
          s.y * c.x * c.z - c.y * s.x * s.z, c.y * c.x * s.z - s.y * s.x * c.z};
}

glm::vec3 ToEuler(const glm::quat& rotation) {
  const glm::vec3 forward = rotation * kForward, right = rotation * kRight, up = rotation * kUp;
  // A positive x tilts forward down: at 30 degrees forward.y is -0.5.
  const float x = std::asin(glm::clamp(-forward.y, -1.0f, 1.0f));
  if (std::abs(forward.y) > 0.99999f) {  // looking straight up or down: yaw and roll are one turn
    // Forward has hardly any x and z left here, so the yaw is read from right, and roll counts as
    // 0.
    return {Positive(x), Positive(std::atan2(-right.z, right.x)), 0};
  }
  // Both right.y and up.y carry the cosine of x as a factor, which cancels out in atan2.
  return {Positive(x), Positive(std::atan2(forward.x, forward.z)), Positive(std::atan2(right.y, up.y))};
}

glm::quat LookRotation(glm::vec3 direction, glm::vec3 up) {
  const float length = glm::length(direction);
  if (!(length > 0)) return {1, 0, 0, 0};
  const glm::vec3 z = direction / length;
  glm::vec3 x = glm::cross(up, z);
  // An `up` along the direction, or without length, gives no sideways axis; the replacement is
  // chosen so that it is not parallel to z.
  if (!(glm::dot(x, x) > 1e-12f)) x = glm::cross(std::abs(z.y) > 0.9f ? kForward : kUp, z);
  x = glm::normalize(x);
  return glm::normalize(glm::quat_cast(glm::mat3(x, glm::cross(z, x), z)));
}

float Angle(glm::vec2 a, glm::vec2 b) { return AngleBetween(a, b); }
float Angle(glm::vec3 a, glm::vec3 b) { return AngleBetween(a, b); }
glm::vec2 Normalized(glm::vec2 v) { return WithLengthOne(v); }
glm::vec3 Normalized(glm::vec3 v) { return WithLengthOne(v); }

glm::vec3 Slerp(glm::vec3 a, glm::vec3 b, float t) {
  const float lengthA = glm::length(a), lengthB = glm::length(b);
  if (!(lengthA > 0 && lengthB > 0)) return glm::mix(a, b, t);
  const glm::vec3 from = a / lengthA, to = b / lengthB;
  const float cosine = glm::dot(from, to);
  glm::vec3 axis = glm::cross(from, to);
  const float sine = glm::length(axis);
  // Opposite directions have no usable cross product. The part of up that is square to `from`
  // serves as the axis, or right when `from` is itself vertical.
  if (cosine < 0 && sine < 1e-4f) {
    axis = kUp - from * from.y;
    if (!(glm::dot(axis, axis) > 1e-6f)) axis = kRight;
  }
  const float length = glm::mix(lengthA, lengthB, t);
  // Same direction: only the length changes.
  if (!(glm::dot(axis, axis) > 0)) return from * length;
  // For (1, 0, 0) and (-1, 0, 0) at t = 0.5 this is 90 degrees about up, giving (0, 0, -1).
  return glm::angleAxis(std::atan2(sine, cosine) * t, glm::normalize(axis)) * from * length;
}

bool Same(glm::vec2 a, glm::vec2 b) { return glm::dot(a - b, a - b) < kSameSquare; }
bool Same(glm::vec3 a, glm::vec3 b) { return glm::dot(a - b, a - b) < kSameSquare; }
bool Same(glm::vec4 a, glm::vec4 b) { return glm::dot(a - b, a - b) < kSameSquare; }
/// A rotation and its negative are one turn.
bool Same(const glm::quat& a, const glm::quat& b) { return std::abs(glm::dot(a, b)) > kSameTurn; }

}  // namespace engine
