#pragma once
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>
#include <string>

#include "engine/base/Rect.h"
#include "engine/content/Asset.h"
#include "engine/object/Event.h"
#include "engine/render/Texture.h"

namespace engine {

class ScalableImage;

/// A part of a texture, or a drawing in an SVG file, that stands for a picture.
class Sprite : public Asset {
  DESCRIBED(Sprite, engine::Asset)
 public:
  std::string file;   // of the drawing, from the content folder; it comes before the texture
  std::string style;  // CSS that changes how the drawing looks
  Ref<Texture> texture;
  Rect rect;                    // in pixels; without a size it is the whole texture
  glm::vec2 pivot{0.5f, 0.5f};  // from 0 to 1
  float pixelsPerUnit = 100;
  glm::vec4 border{0};  // left, bottom, right, top: the pixels that keep their size when it is stretched

  Sprite();
  ~Sprite() override;

  /// Tells whoever shows it that it looks different now; null when it never does.
  virtual Event<>* Changed() const { return nullptr; }
  /// Another number after each change.
  virtual std::uint32_t Revision() const { return 0; }

  /// In pixels.
  glm::vec2 Size() const;
  /// The whole picture as one texture; of a drawing, at twice its size.
  virtual Texture* GetTexture() const;
  /// Where it lies in that texture, in pixels.
  Rect TextureRect() const;
  /// What is made anew for each size on the screen; null when it is not a drawing.
  virtual const ScalableImage* Drawing() const;
  /// The whole drawing as a texture that is the caller's own.
  std::shared_ptr<Texture> Draw() const;

 private:
  mutable std::unique_ptr<ScalableImage> drawing_;
  mutable std::shared_ptr<Texture> drawn_;
};

}  // namespace engine
