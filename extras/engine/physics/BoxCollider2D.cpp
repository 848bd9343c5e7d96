/*
 * Computes how large a flat box is, its bounds and its four corners in the world, from its fields
 * and the object's transform at each call, so nothing is kept that could grow stale.
 */
#include "engine/physics/BoxCollider2D.h"

#include "engine/reflect/Describe.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(BoxCollider2D) {
  type.Field<&BoxCollider2D::offset>("offset");
  type.Field<&BoxCollider2D::size>("size");
  type.Field<&BoxCollider2D::autoTiling>("autoTiling");
}

glm::vec2 BoxCollider2D::Size() const {
  const auto* sprite = autoTiling ? Owner().Get<SpriteRenderer>() : nullptr;
  return sprite ? sprite->Size() : size;
}

Bounds BoxCollider2D::WorldBounds() const {
  return Bounds{glm::vec3(offset, 0), glm::vec3(Size(), 0)}.At(Owner().LocalToWorld());
}

std::vector<glm::vec2> BoxCollider2D::Outline() const {
  const glm::vec2 half = Size() * 0.5f;
  // Clockwise for a positive size; neighbours in this list form the sides.
  std::vector<glm::vec2> corners{-half, {-half.x, half.y}, half, {half.x, -half.y}};
  for (glm::vec2& corner : corners) corner = glm::vec2(Owner().ToWorld(glm::vec3(offset + corner, 0)));
  return corners;
}

}  // namespace engine
