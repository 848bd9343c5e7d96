#pragma once
#include "engine/physics/Collider2D.h"

namespace engine {

class BoxCollider2D final : public Collider2D {
  DESCRIBED(BoxCollider2D, engine::Collider2D)
 public:
  glm::vec2 offset{0}, size{1};
  bool autoTiling = false;  // it is as large as the sprite on its object

  /// With the sprite's in view.
  glm::vec2 Size() const;
  Bounds WorldBounds() const override;
  std::vector<glm::vec2> Outline() const override;
};

}  // namespace engine
