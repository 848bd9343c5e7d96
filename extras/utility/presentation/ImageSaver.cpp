#include "utility/presentation/ImageSaver.h"

#include "engine/object/Log.h"
#include "engine/platform/Files.h"
#include "utility/presentation/TextureFiles.h"

namespace ElbrinExtra {

ImageSaver::ImageSaver(const std::filesystem::path& path) : folderPath_(engine::DataFolder() / path) {}

ImageSaver::ImageWrapper ImageSaver::SaveTexture2D(const std::shared_ptr<engine::Texture>& tex,
                                                   const std::string& name) const {
  const std::filesystem::path path = folderPath_ / name;
  if (!WriteTextureToPNG(*tex, path)) return {{}, tex, {}};
  engine::LogInfo("Wrote texture to " + path.string());
  return {path, tex, {}};
}

std::shared_ptr<engine::Texture> ImageSaver::LoadTexture2D(const std::string& name) const {
  const std::filesystem::path path = folderPath_ / name;
  auto texture = FileUtils::FileToTexture(path);
  if (texture) {
    engine::LogInfo("Loaded texture bytes from " + path.string());
    engine::LogInfo("Loaded texture from bytes");
  }
  return texture;
}

bool ImageSaver::WriteTextureToPNG(const engine::Texture& tex, const std::filesystem::path& path) {
  return FileUtils::TextureToFile(tex, path);
}

}  // namespace ElbrinExtra
