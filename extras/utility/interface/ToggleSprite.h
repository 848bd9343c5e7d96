#pragma once
#include "engine/reflect/Type.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

/// Has one picture for on and one for off.
class ToggleSprite : public engine::Component {
  DESCRIBED(ToggleSprite, engine::Component)

 public:
  engine::Ref<engine::Image> image;
  engine::Ref<engine::Sprite> spriteOn, spriteOff;

  void UpdateSprite(bool on);
};
