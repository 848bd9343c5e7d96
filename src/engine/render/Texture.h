#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/content/Asset.h"

namespace engine {

/// To the nearest bytes.
Color32 ToColor32(const Color& color);

/// Whoever holds the newest pixels of a texture that cameras draw on.
class PixelSource {
 public:
  virtual ~PixelSource() = default;
  virtual void ReadPixels(const class Texture& texture, std::vector<Color32>& pixels) = 0;
};

/// A picture that surfaces show and cameras may draw on. Rows run from the bottom to the top.
class Texture : public Asset {
  DESCRIBED(Texture, engine::Asset)
 public:
  bool smooth = true;  // between its pixels, and when it is shown small
  bool repeat = true;  // beyond its edges

  Texture() : Texture(1, 1) {}
  Texture(int width, int height, Color32 fill = {0, 0, 0, 0}) { Resize(width, height, fill); }

  int Width() const { return width_; }
  int Height() const { return height_; }
  void Resize(int width, int height, Color32 fill = {0, 0, 0, 0});

  /// Row by row. Those of a texture that a camera has drawn on are fetched from the device.
  const std::vector<Color32>& Pixels() const;
  /// For writing. What is written is seen from the next picture on; ask again before writing later.
  std::vector<Color32>& Change();
  Color32 At(int x, int y) const { return Pixels()[static_cast<std::size_t>(y * width_ + x)]; }

  /// Whether the newest pixels are here, not only on the device.
  bool IsReadable() const { return !source_; }

  std::uint32_t Revision() const { return revision_; }
  /// The device has drawn on it: its pixels are there.
  void DrawnBy(PixelSource& source) { source_ = &source; }
  void Forget(const PixelSource& source);

 private:
  int width_ = 0, height_ = 0;
  std::uint32_t revision_ = 0;
  mutable std::vector<Color32> pixels_;
  mutable PixelSource* source_ = nullptr;
};

std::string EncodePng(const Texture& texture);
/// Fills the texture with a PNG or JPEG image. False leaves it as it was: the bytes are none, or the image is
/// larger than 8192 pixels on a side.
bool DecodeImage(std::string_view bytes, Texture& texture);

}  // namespace engine
