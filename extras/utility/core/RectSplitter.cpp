#include "utility/core/RectSplitter.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

#include "engine/reflect/Describe.h"

namespace ElbrinExtra {

DESCRIBE(RectSplitter) {
  type.Field<&RectSplitter::direction>("direction");
  type.Field<&RectSplitter::spacing>("spacing");
  type.Field<&RectSplitter::cellWeights>("cellWeights");
}

RectSplitter::RectSplitter(int cellCount, float space)
    : spacing(space), cellWeights(static_cast<std::size_t>(std::max(cellCount, 0)), 1.0f) {}

std::vector<engine::Rect> RectSplitter::Split(const engine::Rect& rect) const {
  const float total = std::accumulate(cellWeights.begin(), cellWeights.end(), 0.0f);
  if (total == 0) throw std::domain_error("RectSplitter total weight equal zero! BAD!");
  const bool isVertical = direction == Direction::Vertical;
  const float gaps = spacing * static_cast<float>(cellWeights.size() - 1);
  const float available = (isVertical ? rect.height : rect.width) - gaps;
  std::vector<engine::Rect> cells;
  float offset = 0;
  for (const float weight : cellWeights) {
    const float size = available * (weight / total);
    cells.push_back(isVertical ? engine::Rect{rect.x, rect.y + offset, rect.width, size}
                               : engine::Rect{rect.x + offset, rect.y, size, rect.height});
    offset += size + spacing;
  }
  return cells;
}

}  // namespace ElbrinExtra
