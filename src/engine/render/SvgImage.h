#pragma once
#include <glm/vec2.hpp>
#include <string_view>

#include "engine/render/ScalableImage.h"
#include "engine/render/Texture.h"

namespace engine {

/// A drawing.
class SvgImage final : public ScalableImage {
 public:
  /// The style is CSS that comes over what the drawing says itself. Throws when the text is no SVG.
  explicit SvgImage(std::string_view svg, std::string_view style = {});
  ~SvgImage() override;
  SvgImage(const SvgImage&) = delete;
  SvgImage& operator=(const SvgImage&) = delete;

  /// As the drawing states it.
  glm::vec2 Size() const override { return size_; }
  /// As large as it fits.
  void DrawTo(Texture& texture) const override;

 private:
  void* handle_;
  glm::vec2 size_;
};

}  // namespace engine
