#pragma once
#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/reflect/Type.h"

namespace engine {

/// Where something stands in a rectangle.
enum class Align : std::uint8_t {
  TopLeft,
  Top,
  TopRight,
  Left,
  Center,
  Right,
  BottomLeft,
  Bottom,
  BottomRight
};
DESCRIBED_ENUM(Align, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

/// The same from (0, 0), upper left, to (1, 1), lower right.
inline glm::vec2 PartOf(Align align) {
  const int number = static_cast<int>(align);
  return {static_cast<float>(number % 3) / 2, static_cast<float>(number / 3) / 2};
}

}  // namespace engine
