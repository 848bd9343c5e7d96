/*
 * Shows a sprite as a single textured square. Size chooses the measure in units, Place turns it
 * into a matrix with the pivot at the object's origin, and both the bounds and the drawn part use
 * that matrix, so they match.
 */
#include "engine/render/SpriteRenderer.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/reflect/Describe.h"
#include "engine/render/Mesh.h"
#include "engine/scene/SceneObject.h"

namespace engine {

DESCRIBE(SpriteRenderer) {
  type.Property<&SpriteRenderer::GetSprite, &SpriteRenderer::SetSprite>("sprite").Stored();
  type.Property<&SpriteRenderer::GetColor, &SpriteRenderer::SetColor>("color").Stored();
  type.Property<&SpriteRenderer::FlipX, &SpriteRenderer::SetFlipX>("flipX").Stored();
  type.Property<&SpriteRenderer::FlipY, &SpriteRenderer::SetFlipY>("flipY").Stored();
  type.Field<&SpriteRenderer::size_>("size");
}

glm::vec2 SpriteRenderer::Size() const {
  // Zero in both directions means that no size was set; without a sprite the result stays zero.
  if (size_ != glm::vec2(0) || !sprite_) return size_;
  return sprite_->Size() / sprite_->pixelsPerUnit;
}

// Needs a sprite; both callers check for one first.
glm::mat4 SpriteRenderer::Place() const {
  const glm::vec2 size = Size(), flip(flipX_ ? -1 : 1, flipY_ ? -1 : 1);
  // With a pivot of (0, 0) and a size of 2 by 2 the middle lies at (1, 1); flipped in x, at (-1,
  // 1).
  const glm::vec2 middle = (0.5f - sprite_->pivot) * size * flip;
  return glm::scale(glm::translate(Owner().LocalToWorld(), {middle, 0}), {size * 0.5f * flip, 1});
}

Bounds SpriteRenderer::WorldBounds() const {
  if (!sprite_) return {Owner().Position(), glm::vec3(0)};
  return UnitSquare().GetBounds().At(Place());
}

void SpriteRenderer::Collect(std::vector<Part>& parts) const {
  const Texture* texture = sprite_ ? sprite_->GetTexture() : nullptr;
  if (!texture) return;
  const glm::vec2 whole(texture->Width(), texture->Height());
  const Rect rect = sprite_->TextureRect();
  // The texture place holds scale, then offset: 64 by 32 pixels at (64, 0) of a 128 by 64 texture
  // give (0.5, 0.5, 0.5, 0).
  parts.push_back({.mesh = &UnitSquare(),
                   .texture = texture,
                   .color = color_,
                   .texturePlace = glm::vec4(rect.Size() / whole, rect.Position() / whole),
                   .place = Place()});
}

const Material& SpriteRenderer::PlainMaterial() const { return PictureMaterial(); }

}  // namespace engine
