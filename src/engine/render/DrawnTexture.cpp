/*
 * Draws a sprite's drawing into the texture when it is enabled, resized first; without a sprite or
 * a drawing, the texture stays as it was.
 */
#include "engine/render/DrawnTexture.h"

#include "engine/reflect/Describe.h"
#include "engine/render/ScalableImage.h"
#include "engine/render/Sprite.h"

namespace engine {

DESCRIBE(DrawnTexture) {
  type.Field<&DrawnTexture::picture>("picture");
  type.Field<&DrawnTexture::size>("size");
}

void DrawnTexture::OnEnable() {
  const ScalableImage* drawing = picture ? picture->Drawing() : nullptr;
  if (!drawing) return;
  Resize(size, size);
  drawing->DrawTo(*this);
}

}  // namespace engine
