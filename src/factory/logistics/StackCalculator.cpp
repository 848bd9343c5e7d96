#include "factory/logistics/StackCalculator.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

namespace StackCalculator {

glm::vec2 BoxPosition(int colCount, int index) {
  return {static_cast<float>(index % colCount) - static_cast<float>(colCount - 1) / 2, index / colCount};
}

int PyramidBaseCount(int totalAmount) {
  int count = 0;
  while (PyramidCapacity(count) < totalAmount) ++count;
  return count;
}

glm::vec2 PyramidPositionInverted(int index, bool flipAlternating) {
  const int row = PyramidBaseCount(index + 1);
  const float x = static_cast<float>(index - PyramidCapacity(row - 1)) - static_cast<float>(row - 1) / 2;
  return {row % 2 == 0 && flipAlternating ? -x : x, row - 1};
}

glm::vec2 PyramidPosition(int baseCount, int index, bool flipAlternating) {
  const float left = -static_cast<float>(baseCount - 1) / 2;
  if (baseCount < 1 || index < 0) return {left, 0};
  int row = 0;
  for (int width = baseCount; index >= width; width = std::max(1, width - 1)) {
    index -= width;
    ++row;
  }
  const float x = static_cast<float>(index) + static_cast<float>(std::min(row, baseCount - 1)) / 2 + left;
  return {row % 2 == 0 && flipAlternating ? -x : x, row};
}

glm::vec2 FanPosition_Bad(float angle, int index) {
  if (index <= 0) return {0, 0};
  int ring = 1;
  for (--index; index > ring; ++ring) index -= ring + 1;
  const auto radius = static_cast<float>(ring);
  const float turn = glm::radians((static_cast<float>(index) / radius - 0.5f) * angle);
  return {std::sin(turn) * radius, std::cos(turn) * radius};
}

}  // namespace StackCalculator
