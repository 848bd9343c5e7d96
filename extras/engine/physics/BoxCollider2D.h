#pragma once
#include <glm/vec2.hpp>

#include "engine/base/Bounds.h"
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {

/// The room that something takes up in the plane of x and y.
class Collider2D : public Component {
  DESCRIBED(Collider2D, engine::Component)
 public:
  virtual Bounds WorldBounds() const = 0;
};

class BoxCollider2D final : public Collider2D {
  DESCRIBED(BoxCollider2D, engine::Collider2D)
 public:
  glm::vec2 offset{0}, size{1};
  bool autoTiling = false;  // it is as large as the sprite on its object

  /// With the sprite's in view.
  glm::vec2 Size() const;
  Bounds WorldBounds() const override;
};

}  // namespace engine
