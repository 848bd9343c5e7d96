/*
 * Answers for a sprite's size, texture and rectangle from one of two sources: the drawing named by
 * `file`, or else the given texture. The drawing is parsed when first asked for and turned into
 * pixels at the first GetTexture; both results are then kept.
 */
#include "engine/render/Sprite.h"

#include <algorithm>
#include <glm/common.hpp>
#include <optional>
#include <stdexcept>

#include "engine/content/Content.h"
#include "engine/platform/Files.h"
#include "engine/reflect/Describe.h"
#include "engine/render/SvgImage.h"

namespace engine {

DESCRIBE(Sprite) {
  type.Field<&Sprite::file>("file");
  type.Field<&Sprite::style>("style");
  type.Field<&Sprite::texture>("texture");
  type.Field<&Sprite::rect>("rect");
  type.Field<&Sprite::pivot>("pivot");
  type.Field<&Sprite::pixelsPerUnit>("pixelsPerUnit");
  type.Field<&Sprite::border>("border");
}

namespace {

constexpr float kSharpness = 2;       // pixels of the texture for each of the drawing ...
constexpr float kLargestSide = 2048;  // ... unless it grows larger than that

}  // namespace

Sprite::Sprite() = default;
// Defined here because the header only declares ScalableImage, and deleting it needs the whole
// type.
Sprite::~Sprite() = default;

const ScalableImage* Sprite::Drawing() const {
  if (!drawing_ && !file.empty()) {
    const std::optional<std::string> text = ReadFile(Content::Current().Folder() / file);
    if (!text) throw std::runtime_error("there is no drawing " + file);
    drawing_ = std::make_unique<SvgImage>(*text, style);
  }
  return drawing_.get();
}

// A drawing answers with its own size, not that of the sharper texture made from it.
glm::vec2 Sprite::Size() const {
  if (const ScalableImage* drawing = Drawing()) return drawing->Size();
  return TextureRect().Size();
}

// Needs a sprite that has a drawing, since the pointer is used unchecked; GetTexture looks first.
std::shared_ptr<Texture> Sprite::Draw() const {
  const ScalableImage& drawing = *Drawing();
  const glm::vec2 plain = drawing.Size();
  // A drawing of 300 by 100 becomes 600 by 200, but one of 4096 by 1024 gets a factor of 0.5 and
  // becomes 2048 by 512.
  const float sharpness = std::min(kSharpness, kLargestSide / std::max(plain.x, plain.y));
  const glm::ivec2 size = glm::max(glm::ivec2(glm::ceil(plain * sharpness)), glm::ivec2(1));
  const auto drawn = Make<Texture>(size.x, size.y);
  drawn->repeat = false;
  drawing.DrawTo(*drawn);
  return drawn;
}

Texture* Sprite::GetTexture() const {
  if (!Drawing()) return texture.Get();
  if (!drawn_) drawn_ = Draw();
  return drawn_.get();
}

Rect Sprite::TextureRect() const {
  if (rect.width > 0 && rect.height > 0 && file.empty()) return rect;
  const Texture* whole = GetTexture();
  if (!whole) return {};
  return {0, 0, static_cast<float>(whole->Width()), static_cast<float>(whole->Height())};
}

}  // namespace engine
