#pragma once
#include <glm/vec3.hpp>

#include "engine/base/Bounds.h"
#include "engine/base/Rect.h"

namespace engine {
class Graphic;
class RectTransform;
}  // namespace engine

// What rectangles of the interface lack.

namespace ElbrinExtra::ObjectExtensions {

glm::vec3 GetWorldCenter(const engine::RectTransform& rt);
engine::Bounds GetWorldBounds(const engine::RectTransform& rt);
/// In pixels of the screen; empty for what stands in the world, or on no canvas.
engine::Rect GetScreenRect(const engine::RectTransform& rt);

/// Covers the parent.
engine::RectTransform& SetFullParent(engine::RectTransform& rt);
/// Only ties it to the parent's corners; its distances from them stay.
engine::RectTransform& SetFullParentAnchor(engine::RectTransform& rt);
engine::RectTransform& SetPivot(engine::RectTransform& rt, float x, float y);

void SetAlpha(engine::Graphic& g, float a);

}  // namespace ElbrinExtra::ObjectExtensions
