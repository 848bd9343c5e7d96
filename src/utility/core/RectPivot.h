#pragma once
#include <array>
#include <glm/vec2.hpp>

#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"
#include "utility/core/Side.h"

namespace ElbrinExtra {

/// Points of a rectangle.
enum class RectPivot {
  TopLeft = 1,
  TopMid = 2,
  TopRight = 3,
  MidLeft = 4,
  Center = 5,
  MidRight = 6,
  BotLeft = 7,
  BotMid = 8,
  BotRight = 9
};
DESCRIBED_ENUM(RectPivot, TopLeft, TopMid, TopRight, MidLeft, Center, MidRight, BotLeft, BotMid, BotRight)

namespace RectPivotsExt {

inline constexpr std::array AllPivots{RectPivot::TopLeft, RectPivot::TopMid, RectPivot::TopRight,
                                      RectPivot::MidLeft, RectPivot::Center, RectPivot::MidRight,
                                      RectPivot::BotLeft, RectPivot::BotMid, RectPivot::BotRight};

Side8 GetSide8(RectPivot pivot);
/// From (-1, -1) at the bottom left to (1, 1).
glm::vec2 Position(RectPivot pivot);
/// From (0, 0) at the bottom left to (1, 1).
glm::vec2 NormalizedPosition(RectPivot pivot);
glm::vec2 RectPosition(RectPivot pivot, const engine::Rect& rect);

}  // namespace RectPivotsExt

}  // namespace ElbrinExtra
