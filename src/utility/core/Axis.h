#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <vector>

#include "engine/reflect/Type.h"
#include "utility/core/Side.h"

namespace ElbrinExtra {

// Flags: a value holds any of the axes, and -1 holds them all.
enum class Axis { X = 1, Y = 2, Z = 4 };
enum class Axis2D { X = 1, Y = 2 };
DESCRIBED_FLAGS(Axis, X, Y, Z)
DESCRIBED_FLAGS(Axis2D, X, Y)

constexpr Axis operator|(Axis a, Axis b) {
  return static_cast<Axis>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr Axis2D operator|(Axis2D a, Axis2D b) {
  return static_cast<Axis2D>(static_cast<int>(a) | static_cast<int>(b));
}

namespace AxisUtils {

inline constexpr std::array Axes{Axis::X, Axis::Y, Axis::Z};

bool IsAll(Axis prop);
/// The two share an axis.
constexpr bool Contains(Axis prop, Axis prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}

// These know single axes only; for several they give nothing.
Side3D Side(Axis axis);
glm::ivec3 Dir(Axis axis);
float GetValue(Axis axis, glm::vec3 vec);

// These change every component whose axis the value holds.
void SetValue(Axis axis, glm::vec3& vec, float val);
void TransferValue(Axis axis, glm::vec3 from, glm::vec3& to);

std::vector<Axis> Separate(Axis axis);

}  // namespace AxisUtils

/// The same in the plane.
namespace Axis2DUtils {

inline constexpr std::array Axes{Axis2D::X, Axis2D::Y};

bool IsAll(Axis2D prop);
constexpr bool Contains(Axis2D prop, Axis2D prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}
Side Side2D(Axis2D axis);
glm::ivec2 Dir(Axis2D axis);
float GetValue(Axis2D axis, glm::vec2 vec);
void SetValue(Axis2D axis, glm::vec2& vec, float val);
void TransferValue(Axis2D axis, glm::vec2 from, glm::vec2& to);
std::vector<Axis2D> Separate(Axis2D axis);

}  // namespace Axis2DUtils

}  // namespace ElbrinExtra
