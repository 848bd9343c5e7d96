#pragma once
#include <glm/vec2.hpp>

#include "utility/core/RectPivot.h"

namespace engine {
class RectTransform;
class ScrollRect;
}  // namespace engine

namespace ElbrinExtra::UIUtils {

/// The normalised position at which a point of the item, moved back by `offset`, lies on a point of the
/// scroll's own rectangle. Where nothing can be scrolled it is the present one.
glm::vec2 CalculateScrollNormalized(const engine::ScrollRect& scroll, const engine::RectTransform& item,
                                    RectPivot scrollPivot, RectPivot viewPivot, bool clamped = true,
                                    glm::vec2 offset = glm::vec2(0));
/// With points from (0, 0), lower left, to (1, 1).
glm::vec2 CalculateScrollNormalized(const engine::ScrollRect& scroll, const engine::RectTransform& item,
                                    glm::vec2 scrollPivot, glm::vec2 viewPivot, bool clamped = true,
                                    glm::vec2 offset = glm::vec2(0));

}  // namespace ElbrinExtra::UIUtils
