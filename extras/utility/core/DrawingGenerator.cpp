#include "utility/core/DrawingGenerator.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "utility/core/Math2DUtils.h"

namespace ElbrinExtra::DrawingGenerator {

std::vector<std::pair<glm::vec2, glm::vec2>> GenerateCrossedRectLines(glm::vec2 from, glm::vec2 to,
                                                                      float spacing, float offset) {
  const glm::vec2 topLeft(from.x, to.y), bottomRight(to.x, from.y), size = to - from;
  std::vector<std::pair<glm::vec2, glm::vec2>> lines{
      {from, topLeft}, {topLeft, to}, {to, bottomRight}, {bottomRight, from}};

  const float period = std::min(spacing, size.x);
  const float start = glm::clamp(offset - std::floor(offset / period) * period, 0.0f, period);
  const float end = size.x + size.y + start;
  if (!(end + spacing > end)) return lines;  // the diagonals would never come to an end
  for (float dx = -start; dx <= end; dx += spacing) {
    glm::vec2 upper(from.x + dx, to.y);
    const auto lower =
        Math2DUtils::LineSegmentIntersect(upper, {-1, -1}, from, dx <= size.y ? topLeft : bottomRight).point;
    if (!lower) continue;
    if (dx >= size.x) {
      upper = Math2DUtils::LineSegmentIntersect(*lower, {1, 1}, to, bottomRight).point.value_or(upper);
    }
    lines.emplace_back(upper, *lower);
  }
  return lines;
}

}  // namespace ElbrinExtra::DrawingGenerator
