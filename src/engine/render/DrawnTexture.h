#pragma once
#include "engine/render/Texture.h"

namespace engine {

class Sprite;

/// A drawing as a texture, which materials can repeat and move over a surface.
class DrawnTexture final : public Texture {
  DESCRIBED(DrawnTexture, engine::Texture)
 public:
  Ref<Sprite> picture;
  std::int32_t size = 512;  // pixels on each side

  void OnEnable() override;
};

}  // namespace engine
