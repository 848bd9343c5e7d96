#pragma once
#include <glm/vec4.hpp>
#include <optional>

#include "engine/canvas/Graphic.h"

namespace Corvane {

/// Dims what lies behind it with its colour, but for a hole, and keeps touches from it.
class SuperImage : public engine::Graphic {
  DESCRIBED(SuperImage, engine::Graphic)

 public:
  engine::Ref<engine::RectTransform> hole;
  glm::vec4 margin{0};  // by which the hole shrinks: left, top, right, bottom

  void UpdateVertices() { Changed(); }
  void UpdateVertices(engine::Ref<engine::RectTransform> newHole, glm::vec4 newMargin);

  /// While it fades away, touches reach what lies behind. Only around the last one it still catches them: the
  /// second of two quick taps was meant for what the first one has closed.
  void LetThrough();
  void CatchAll() { lastTouch_.reset(); }

  void Draw(engine::Pen& pen) override;
  bool IsHit(glm::vec2 point) const override;

 private:
  std::optional<glm::vec2> lastTouch_;  // in its own space, while it lets others through
};

}  // namespace Corvane
