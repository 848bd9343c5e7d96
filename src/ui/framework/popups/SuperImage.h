#pragma once
#include <glm/vec4.hpp>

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

  void Draw(engine::Pen& pen) override;
};

}  // namespace Corvane
