#pragma once
#include <glm/vec2.hpp>

/// Where the things of a pile lie: columns count from its middle, rows from its foot.
namespace StackCalculator {

glm::vec2 BoxPosition(int colCount, int index);
/// The width of the smallest pyramid for so many.
int PyramidBaseCount(int totalAmount);
/// Rows of 1, 2, 3 and so on; every other one may begin on the other side.
glm::vec2 PyramidPositionInverted(int index, bool flipAlternating);
/// Rows of `baseCount`, one less, and so on. What is too much for it stands on its top.
glm::vec2 PyramidPosition(int baseCount, int index, bool flipAlternating);
constexpr int PyramidCapacity(int baseCount) { return baseCount * (baseCount + 1) / 2; }
constexpr int PyramidHeight(int baseCount) { return baseCount; }
/// One in the middle, and around it arcs of 2, 3 and so on that open by so many degrees.
glm::vec2 FanPosition_Bad(float angle, int index);

}  // namespace StackCalculator
