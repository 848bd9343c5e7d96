#pragma once
#include "engine/canvas/PointerEvents.h"
#include "engine/reflect/WiredEvent.h"

namespace ElbrinExtra {

/// Tells how fast fingers move over it.
class DragArea : public engine::Component, public engine::IDragHandler {
  DESCRIBED(DragArea, engine::Component)

 public:
  /// In short sides of the screen a second, in each frame in which a finger moves.
  engine::WiredEvent<glm::vec2> onDrag;

  void OnDrag(const engine::PointerEvent& event) override;
};

}  // namespace ElbrinExtra
