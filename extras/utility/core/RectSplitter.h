#pragma once
#include <vector>

#include "engine/base/Rect.h"
#include "engine/reflect/Type.h"

namespace ElbrinExtra {

/// Cuts a rectangle into a row of cells, by their weights.
struct RectSplitter {
  DESCRIBED(RectSplitter)

  enum class Direction : std::int32_t { Horizontal = 0, Vertical = 1 };
  friend DESCRIBED_ENUM(Direction, Horizontal, Vertical);

  Direction direction = Direction::Horizontal;
  float spacing = 0;
  std::vector<float> cellWeights;

  RectSplitter() = default;
  RectSplitter(int cellCount, float space);
  RectSplitter(float space, std::vector<float> ws) : spacing(space), cellWeights(std::move(ws)) {}

  /// Throws when the weights are none together.
  std::vector<engine::Rect> Split(const engine::Rect& rect) const;
};

}  // namespace ElbrinExtra
