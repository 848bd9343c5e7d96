#pragma once
#include <filesystem>
#include <memory>
#include <string>

#include "engine/render/Sprite.h"

/// Pictures as files. Images are written as PNG.
namespace FileUtils {

std::string GetTextureBytes(const engine::Texture& texture);
std::string GetSpriteBytes(const engine::Sprite& sprite);
// False, with a log line, when the file cannot be written.
bool TextureToFile(const engine::Texture& texture, const std::filesystem::path& filePath);
bool SpriteToFile(const engine::Sprite& sprite, const std::filesystem::path& filePath);
/// Null when there is no such file, or no PNG or JPEG image in it.
std::shared_ptr<engine::Texture> FileToTexture(const std::filesystem::path& path);

/// A new texture from a part of another one, cut to whole pixels.
std::shared_ptr<engine::Texture> CopyPart(const engine::Texture& texture, const engine::Rect& part);

}  // namespace FileUtils
