#include "utility/core/Axis.h"

namespace ElbrinExtra {
namespace {

template <class E> bool Holds(E flags, int component) {
  return (static_cast<int>(flags) & 1 << component) != 0;
}

template <class E> bool HoldsAll(E flags, int count) {
  const int all = (1 << count) - 1;
  return (static_cast<int>(flags) & all) == all;
}

template <class E, class V> float Get(E axis, V vec) {
  for (int i = 0; i < V::length(); ++i) {
    if (static_cast<int>(axis) == 1 << i) return vec[i];
  }
  return 0;
}

template <class E, class V> void Transfer(E axis, V from, V& to) {
  for (int i = 0; i < V::length(); ++i) {
    if (Holds(axis, i)) to[i] = from[i];
  }
}

template <class E, std::size_t N> std::vector<E> Split(E flags, const std::array<E, N>& axes) {
  std::vector<E> single;
  for (std::size_t i = 0; i < N; ++i) {
    if (Holds(flags, static_cast<int>(i))) single.push_back(axes[i]);
  }
  return single;
}

}  // namespace

namespace AxisUtils {

bool IsAll(Axis prop) { return HoldsAll(prop, 3); }

Side3D Side(Axis axis) {
  switch (axis) {
    case Axis::X:
      return Side3D::Right;
    case Axis::Y:
      return Side3D::Top;
    case Axis::Z:
      return Side3D::Front;
  }
  return Side3D::None;
}

glm::ivec3 Dir(Axis axis) { return Side3DUtils::Dir(Side(axis)); }
float GetValue(Axis axis, glm::vec3 vec) { return Get(axis, vec); }
void SetValue(Axis axis, glm::vec3& vec, float val) { Transfer(axis, glm::vec3(val), vec); }
void TransferValue(Axis axis, glm::vec3 from, glm::vec3& to) { Transfer(axis, from, to); }
std::vector<Axis> Separate(Axis axis) { return Split(axis, Axes); }

}  // namespace AxisUtils

namespace Axis2DUtils {

bool IsAll(Axis2D prop) { return HoldsAll(prop, 2); }

Side Side2D(Axis2D axis) {
  return axis == Axis2D::X ? Side::Right : axis == Axis2D::Y ? Side::Top : Side::None;
}

glm::ivec2 Dir(Axis2D axis) { return SideUtils::Dir(Side2D(axis)); }
float GetValue(Axis2D axis, glm::vec2 vec) { return Get(axis, vec); }
void SetValue(Axis2D axis, glm::vec2& vec, float val) { Transfer(axis, glm::vec2(val), vec); }
void TransferValue(Axis2D axis, glm::vec2 from, glm::vec2& to) { Transfer(axis, from, to); }
std::vector<Axis2D> Separate(Axis2D axis) { return Split(axis, Axes); }

}  // namespace Axis2DUtils

}  // namespace ElbrinExtra
