#pragma once
#include <functional>
#include <glm/vec2.hpp>

#include "engine/tween/Tween.h"

namespace engine {
class RectTransform;
class ScrollRect;
}  // namespace engine

/// Moves a list until the upper edge of an item lies at its own, as far as it goes.
engine::Tween ScrollToTop(engine::ScrollRect& scroll, const engine::RectTransform& item, float seconds,
                          std::function<void()> onComplete, glm::vec2 offset = glm::vec2(0));
