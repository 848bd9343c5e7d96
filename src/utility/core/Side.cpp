/*
 * Converts between sides, direction vectors and axes, for four flat sides, six sides in space and
 * eight compass-like sides. Dir is the base table: the axis lookup, the exact match and the angle
 * tests are computed from it. Turning and flipping instead step through the AllSides arrays, so
 * they depend on the order of those arrays agreeing with the enum numbers.
 */
#include "utility/core/Side.h"

#include <cmath>

#include "engine/base/Vectors.h"
#include "utility/core/Axis.h"

namespace ElbrinExtra {
namespace {

/// The side `steps` places further around; none for what is no side.
template <class S, std::size_t N> S Turned(S side, int steps, const std::array<S, N>& sides) {
  const int place = static_cast<int>(side) - 1, count = static_cast<int>(N);
  if (place < 0 || place >= count) return S::None;
  // `steps` must not be negative, as the remainder could then be negative too. Callers turn
  // backward by going nearly all the way round, such as 3 of 4 or 7 of 8.
  return sides[static_cast<std::size_t>((place + steps) % count)];
}

}  // namespace

namespace SideUtils {

glm::ivec2 Dir(Side side) {
  switch (side) {
    case Side::Top:
      return {0, 1};
    case Side::Right:
      return {1, 0};
    case Side::Bottom:
      return {0, -1};
    case Side::Left:
      return {-1, 0};
    case Side::None:
      break;
  }
  return {0, 0};
}

Side FromDir(glm::vec2 dir) {
  const float x = std::abs(dir.x), y = std::abs(dir.y);
  // The longer component wins, so (3, -1) is Right. Exact diagonals and the zero vector fall
  // through to None.
  if (x > y) return dir.x > 0 ? Side::Right : Side::Left;
  if (y > x) return dir.y > 0 ? Side::Top : Side::Bottom;
  return Side::None;
}

Side Flip(Side s) { return Turned(s, 2, AllSides); }
Side CW(Side s) { return Turned(s, 3, AllSides); }
Side CCW(Side s) { return Turned(s, 1, AllSides); }

}  // namespace SideUtils

namespace Side3DUtils {

glm::ivec3 Dir(Side3D side) {
  switch (side) {
    case Side3D::Top:
      return {0, 1, 0};
    case Side3D::Right:
      return {1, 0, 0};
    case Side3D::Front:
      return {0, 0, 1};
    case Side3D::Bottom:
      return {0, -1, 0};
    case Side3D::Left:
      return {-1, 0, 0};
    case Side3D::Back:
      return {0, 0, -1};
    case Side3D::None:
      break;
  }
  return {0, 0, 0};
}

Axis GetAxis(Side3D side) {
  const glm::ivec3 dir = Dir(side);
  // At most one component is nonzero, so the sum is just that axis's number. The absolute value
  // makes opposite sides share an axis.
  return static_cast<Axis>(std::abs(dir.x) * static_cast<int>(Axis::X) +
                           std::abs(dir.y) * static_cast<int>(Axis::Y) +
                           std::abs(dir.z) * static_cast<int>(Axis::Z));
}

Axis GetAxisExact(Side3D side) { return side <= Side3D::Front ? GetAxis(side) : Axis(); }

Side3D FromDir(glm::vec3 dir) {
  const float x = std::abs(dir.x), y = std::abs(dir.y), z = std::abs(dir.z);
  if (x > y && x > z) return dir.x > 0 ? Side3D::Right : Side3D::Left;
  if (y > x && y > z) return dir.y > 0 ? Side3D::Top : Side3D::Bottom;
  if (z > x && z > y) return dir.z > 0 ? Side3D::Front : Side3D::Back;
  return Side3D::None;
}

Side3D FromDirExact(glm::ivec3 dir) {
  // Compares whole vectors, so only unit directions match: (0, 2, 0) gives None.
  for (const Side3D side : AllSides) {
    if (Dir(side) == dir) return side;
  }
  return Side3D::None;
}

bool IsDir(Side3D side, glm::vec3 dir, float angle) {
  return engine::Angle(glm::vec3(Dir(side)), dir) <= angle;
}

// Opposite sides stand three places apart among the six.
Side3D Flip(Side3D s) { return Turned(s, 3, AllSides); }

Side3D XZCW(Side3D s) {
  switch (s) {
    case Side3D::Right:
      return Side3D::Back;
    case Side3D::Back:
      return Side3D::Left;
    case Side3D::Left:
      return Side3D::Front;
    case Side3D::Front:
      return Side3D::Right;
    // Top and Bottom lie on the axis of this turn and stay as they are.
    default:
      return s;
  }
}

}  // namespace Side3DUtils

namespace Side8Utils {

glm::ivec2 Dir(Side8 side) {
  switch (side) {
    case Side8::Top:
      return {0, 1};
    case Side8::TopRight:
      return {1, 1};
    case Side8::Right:
      return {1, 0};
    case Side8::BottomRight:
      return {1, -1};
    case Side8::Bottom:
      return {0, -1};
    case Side8::BottomLeft:
      return {-1, -1};
    case Side8::Left:
      return {-1, 0};
    case Side8::TopLeft:
      return {-1, 1};
    case Side8::None:
      break;
  }
  return {0, 0};
}

Side8 FromDir(glm::ivec2 dir) {
  for (const Side8 side : AllSides) {
    // Neighbouring sides are 45 degrees apart, so each takes half of that to either side. (2, 1)
    // is about 26.6 degrees from Right but 18.4 from TopRight, which it becomes.
    if (engine::Angle(glm::vec2(Dir(side)), glm::vec2(dir)) <= 22.5f) return side;
  }
  return Side8::None;
}

Side8 CW(Side8 s) { return Turned(s, 1, AllSides); }
Side8 CCW(Side8 s) { return Turned(s, 7, AllSides); }

}  // namespace Side8Utils

}  // namespace ElbrinExtra
