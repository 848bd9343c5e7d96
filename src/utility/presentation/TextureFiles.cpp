/*
 * Turns textures and sprites into PNG bytes and files, and image files back into textures. The
 * file writers pass on what the byte getters return. A sprite goes through CopyPart first, so that
 * its own rectangle is encoded and not the whole texture behind it.
 */
#include "utility/presentation/TextureFiles.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/object/Log.h"
#include "engine/platform/Files.h"

using namespace engine;

namespace FileUtils {

std::string GetTextureBytes(const Texture& texture) { return EncodePng(texture); }

std::string GetSpriteBytes(const Sprite& sprite) {
  const Texture* texture = sprite.GetTexture();
  return texture ? EncodePng(*CopyPart(*texture, sprite.TextureRect())) : std::string();
}

bool TextureToFile(const Texture& texture, const std::filesystem::path& filePath) {
  return WriteFile(filePath, GetTextureBytes(texture));
}

bool SpriteToFile(const Sprite& sprite, const std::filesystem::path& filePath) {
  return WriteFile(filePath, GetSpriteBytes(sprite));
}

std::shared_ptr<Texture> FileToTexture(const std::filesystem::path& path) {
  const std::optional<std::string> bytes = ReadFile(path);
  // An unreadable file gives null without a log line here; content that does not decode is logged
  // below.
  if (!bytes) return nullptr;
  auto texture = Make<Texture>();
  if (DecodeImage(*bytes, *texture)) return texture;
  LogError("There is no image in " + path.string());
  return nullptr;
}

std::shared_ptr<Texture> CopyPart(const Texture& texture, const Rect& part) {
  // The start stays on a pixel of the texture, so at least one pixel is left for the size: in a
  // texture 64 wide, x = 70 and width = 10 become left = 63 and width = 1.
  const int left = std::clamp(ToInt(part.x), 0, texture.Width() - 1);
  const int bottom = std::clamp(ToInt(part.y), 0, texture.Height() - 1);
  const int width = std::clamp(ToInt(part.width), 1, texture.Width() - left);
  const int height = std::clamp(ToInt(part.height), 1, texture.Height() - bottom);
  auto copy = Make<Texture>(width, height);
  auto to = copy->Change().begin();
  for (int y = bottom; y < bottom + height; ++y) {
    const auto row = texture.Pixels().begin() + y * texture.Width() + left;
    to = std::copy(row, row + width, to);
  }
  return copy;
}

}  // namespace FileUtils
