#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>

#include "engine/base/Rect.h"
#include "engine/content/Asset.h"
#include "engine/render/Texture.h"

namespace engine {

class SvgImage;

/// A part of a texture, or a drawing in an SVG file, that stands for a picture.
class Sprite : public Asset {
  DESCRIBED(Sprite, engine::Asset)
 public:
  std::string file;  // of the drawing, from the content folder; it comes before the texture
  Ref<Texture> texture;
  Rect rect;                    // in pixels; without a size it is the whole texture
  glm::vec2 pivot{0.5f, 0.5f};  // from 0 to 1
  float pixelsPerUnit = 100;
  glm::vec4 border{0};  // left, bottom, right, top: the pixels that keep their size when it is stretched

  Sprite();
  ~Sprite() override;

  /// In pixels.
  glm::vec2 Size() const;
  /// The whole picture as one texture; of a drawing, at twice its size.
  Texture* GetTexture() const;
  /// Where it lies in that texture, in pixels.
  Rect TextureRect() const;
  /// Null when it is not a drawing.
  const SvgImage* Drawing() const;

 private:
  mutable std::unique_ptr<SvgImage> drawing_;
  mutable std::shared_ptr<Texture> drawn_;
};

}  // namespace engine
