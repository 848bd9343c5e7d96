#pragma once
#include <any>
#include <filesystem>
#include <memory>
#include <string>

#include "engine/render/Sprite.h"

namespace ElbrinExtra {

/// Keeps pictures as files in the game's data folder, or in one below it.
class ImageSaver {
 public:
  struct ImageWrapper {
    std::filesystem::path path;  // empty when the file could not be written
    std::shared_ptr<engine::Texture> texture;
    std::any extra;
  };

  explicit ImageSaver(const std::filesystem::path& path = {});

  ImageWrapper SaveTexture2D(const std::shared_ptr<engine::Texture>& tex, const std::string& name) const;
  /// Null when there is no such file, or no picture in it.
  std::shared_ptr<engine::Texture> LoadTexture2D(const std::string& name) const;
  static bool WriteTextureToPNG(const engine::Texture& tex, const std::filesystem::path& path);

 private:
  std::filesystem::path folderPath_;
};

}  // namespace ElbrinExtra
