#pragma once
#include <glm/vec2.hpp>

namespace engine {

class Texture;

/// A picture that is sharp at every size.
class ScalableImage {
 public:
  virtual ~ScalableImage() = default;
  /// As it is meant to be shown, in pixels.
  virtual glm::vec2 Size() const = 0;
  /// Fills the texture with it. Colours are not multiplied by the opacity.
  virtual void DrawTo(Texture& texture) const = 0;
};

}  // namespace engine
