#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

namespace ElbrinExtra {

enum class Axis;

enum class Side { None = 0, Top = 1, Right = 2, Bottom = 3, Left = 4 };
enum class Side3D { None = 0, Top = 1, Right = 2, Front = 3, Bottom = 4, Left = 5, Back = 6 };
/// The neighbours of a cell in a grid, clockwise.
enum class Side8 {
  None = 0,
  Top = 1,
  TopRight = 2,
  Right = 3,
  BottomRight = 4,
  Bottom = 5,
  BottomLeft = 6,
  Left = 7,
  TopLeft = 8
};

namespace SideUtils {

inline constexpr std::array AllSides{Side::Top, Side::Right, Side::Bottom, Side::Left};

/// The numbers of the two share a bit.
constexpr bool Contains(Side prop, Side prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}
glm::ivec2 Dir(Side side);
/// The side to which the larger component points; none when they are equal.
Side FromDir(glm::vec2 dir);
Side Flip(Side s);
// Seen from behind: CW of Top is Left. (Side8Utils turns the other way.)
Side CW(Side s);
Side CCW(Side s);

}  // namespace SideUtils

namespace Side3DUtils {

inline constexpr std::array AllSides{Side3D::Top,    Side3D::Right, Side3D::Front,
                                     Side3D::Bottom, Side3D::Left,  Side3D::Back};
inline constexpr std::array XZSides{Side3D::Right, Side3D::Front, Side3D::Left, Side3D::Back};

constexpr bool Contains(Side3D prop, Side3D prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}
glm::ivec3 Dir(Side3D side);
/// The axis on which the side lies; no flag for none.
Axis GetAxis(Side3D side);
/// The same for the sides in positive direction only.
Axis GetAxisExact(Side3D side);
/// The side to which the largest component points; none when there are several.
Side3D FromDir(glm::vec3 dir);
Side3D FromDirExact(glm::ivec3 dir);
/// At most `angle` degrees lie between the two.
bool IsDir(Side3D side, glm::vec3 dir, float angle = 45);
Side3D Flip(Side3D s);
/// A quarter turn clockwise, seen from above.
Side3D XZCW(Side3D s);

}  // namespace Side3DUtils

namespace Side8Utils {

inline constexpr std::array AllSides{Side8::Top,    Side8::TopRight,   Side8::Right, Side8::BottomRight,
                                     Side8::Bottom, Side8::BottomLeft, Side8::Left,  Side8::TopLeft};

constexpr bool Contains(Side8 prop, Side8 prop2) {
  return (static_cast<int>(prop) & static_cast<int>(prop2)) != 0;
}
glm::ivec2 Dir(Side8 side);
/// The side nearest to the direction. A direction without length is Top.
Side8 FromDir(glm::ivec2 dir);
Side8 CW(Side8 s);
Side8 CCW(Side8 s);

}  // namespace Side8Utils

}  // namespace ElbrinExtra
