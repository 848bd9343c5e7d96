#pragma once
#include <glm/vec2.hpp>
#include <string_view>

#include "engine/render/Texture.h"

namespace engine {

/// A drawing that is sharp at every size.
class SvgImage {
 public:
  /// Throws when the text is no SVG.
  explicit SvgImage(std::string_view svg);
  ~SvgImage();
  SvgImage(const SvgImage&) = delete;
  SvgImage& operator=(const SvgImage&) = delete;

  /// As the drawing states it, in pixels.
  glm::vec2 Size() const { return size_; }
  /// Fills the texture with the drawing, as large as it fits. Colours are not multiplied by the opacity.
  void DrawTo(Texture& texture) const;

 private:
  void* handle_;
  glm::vec2 size_;
};

}  // namespace engine
