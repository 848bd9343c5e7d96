#include "utility/presentation/PictureExtensions.h"

#include "engine/platform/Screen.h"
#include "utility/presentation/TextureFiles.h"

using namespace engine;

namespace ElbrinExtra {

Rect ObjectExtensions::LocalTextureRect(const Sprite& sprite) {
  const Texture* texture = sprite.GetTexture();
  if (!texture) return {};
  const Rect rect = sprite.TextureRect();
  const auto width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
  return {rect.x / width, rect.y / height, rect.width / width, rect.height / height};
}

glm::vec2 ObjectExtensions::ObjectSize(const Sprite& sprite) { return sprite.Size() / sprite.pixelsPerUnit; }

void ObjectExtensions::SetAlpha(SpriteRenderer& renderer, float a) {
  Color color = renderer.GetColor();
  color.a = a;
  renderer.SetColor(color);
}

std::array<glm::vec3, 4> ObjectExtensions::GetWorldCorners(const Camera& camera, float distance) {
  return {camera.ViewportToWorld({0, 0, distance}), camera.ViewportToWorld({0, 1, distance}),
          camera.ViewportToWorld({1, 1, distance}), camera.ViewportToWorld({1, 0, distance})};
}

std::shared_ptr<Texture> ObjectExtensions::RenderToTexture2D(Camera& camera) {
  const Screen& screen = Screen::Current();
  Texture whole(screen.width, screen.height);
  camera.DrawTo(whole);
  const glm::vec2 size(screen.width, screen.height);
  const glm::vec2 from = camera.viewport.Position() * size, part = camera.viewport.Size() * size;
  const auto texture = FileUtils::CopyPart(whole, {from.x, from.y, part.x, part.y});
  for (Color32& pixel : texture->Change()) pixel.a = 255;
  return texture;
}

std::vector<Color> ObjectUtils::GetTexturePixelsSafe(const Texture& texture) {
  return {texture.Pixels().begin(), texture.Pixels().end()};
}

}  // namespace ElbrinExtra
