/*
 * Picks one of two sprites by a flag and gives it to the image; without an image the call does
 * nothing.
 */
#include "utility/interface/ToggleSprite.h"

#include "engine/canvas/Image.h"
#include "engine/reflect/Describe.h"
#include "engine/render/Sprite.h"

DESCRIBE(ToggleSprite) {
  type.Field<&ToggleSprite::image>("image");
  type.Field<&ToggleSprite::spriteOn>("spriteOn");
  type.Field<&ToggleSprite::spriteOff>("spriteOff");
  type.Method<&ToggleSprite::UpdateSprite>("UpdateSprite");
}

void ToggleSprite::UpdateSprite(bool on) {
  if (image) image->SetSprite(on ? spriteOn : spriteOff);
}
